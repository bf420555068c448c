/** Pictures that didn't arrive. */
const missing = new Set<HTMLImageElement>();

/**
 * A picture that a lost network has kept back leaves its place empty, where browsers draw a torn sheet of paper, and
 * comes as soon as there is a network again.
 */
export function awaitPictures(): void {
  document.addEventListener('error', ({ target }) => show(target, false), true);
  document.addEventListener('load', ({ target }) => show(target, true), true);
  addEventListener('online', () => {
    for (const picture of missing) {
      if (picture.isConnected) picture.setAttribute('src', picture.getAttribute('src') ?? '');
      else missing.delete(picture);
    }
  });
}

function show(target: EventTarget | null, hasArrived: boolean): void {
  if (!(target instanceof HTMLImageElement) || missing.has(target) !== hasArrived) return;
  // Its name can still be read aloud. Where it is all that a button shows, nobody would find that.
  if (target.closest('button')?.textContent !== '') target.style.opacity = hasArrived ? '' : '0';
  if (hasArrived) missing.delete(target);
  else missing.add(target);
}
