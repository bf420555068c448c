const region = document.createElement('p');
region.className = 'app-hidden-text';
region.role = 'status';

/** Milliseconds after which a screen reader has noticed the region. */
const NOTICED = 100;

/** Tells a screen reader what everybody else sees by what has gone or changed. */
export function say(text: string): void {
  // A sheet hides from it whatever lies beside.
  const sheets = document.querySelectorAll('ion-modal:not(.overlay-hidden)');
  region.textContent = '';
  ([...sheets].at(-1) ?? document.body).append(region);
  setTimeout(() => (region.textContent = text), NOTICED);
}
