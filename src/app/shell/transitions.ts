/*
 * Builds the movements for changing pages and for sheets that come and go, from Ionic's
 * animations. Each exported function returns one parent animation with its parts added, and leaves
 * starting it to the caller.
 */
import { type Animation, createAnimation } from '@ionic/core/components';

interface Transition {
  readonly enteringEl: HTMLElement;
  readonly leavingEl?: HTMLElement;
}

/** Every page slides in from the right while the one before is gone at once. */
export function pageTransition(_outlet: HTMLElement, pages: Transition): Animation {
  // Ionic hides the entering page with this class; left on, the slide would not be seen.
  const entering = createAnimation()
    .addElement(pages.enteringEl)
    .beforeRemoveClass('ion-page-invisible')
    .duration(400)
    .easing('cubic-bezier(0.32, 0.72, 0, 1)')
    .fromTo('transform', 'translateX(200px)', 'translateX(0)')
    .fromTo('opacity', 0.5, 1);
  const transition = createAnimation().addAnimation(entering);
  if (pages.leavingEl) {
    // Its own duration of 1 ms counts for this part alone, beside the 400 of the entering page.
    const leaving = createAnimation().addElement(pages.leavingEl).duration(1);
    transition.addAnimation(leaving.fromTo('opacity', 1, 0));
  }
  return transition;
}

const BELOW = 'translateY(100%)';
const IN_PLACE = 'translateY(0)';
const DIM = 'var(--backdrop-opacity)';

// Ionic takes half a second each way, for which somebody who looks through jobs waits at every one.

export function sheetEnters(sheet: HTMLElement): Animation {
  const { wrapper, backdrop } = partsOf(sheet);
  // Only the position is animated, so the opacity has to be set beforehand.
  wrapper.beforeStyles({ opacity: 1 }).fromTo('transform', BELOW, IN_PLACE);
  return together(sheet, 280, [wrapper, backdrop.fromTo('opacity', 0.01, DIM)]);
}

export function sheetLeaves(sheet: HTMLElement): Animation {
  const { wrapper, backdrop } = partsOf(sheet);
  wrapper.fromTo('transform', IN_PLACE, BELOW);
  return together(sheet, 200, [wrapper, backdrop.fromTo('opacity', DIM, 0)]);
}

function partsOf(sheet: HTMLElement) {
  // With a shadow root the parts can be found only inside it.
  const root = sheet.shadowRoot ?? sheet;
  return {
    wrapper: createAnimation().addElement(root.querySelectorAll('.modal-wrapper')),
    backdrop: createAnimation().addElement(root.querySelectorAll('ion-backdrop')),
  };
}

function together(sheet: HTMLElement, duration: number, parts: Animation[]): Animation {
  // The parts set no duration or easing of their own and take these from the parent.
  return createAnimation()
    .addElement(sheet)
    .easing('cubic-bezier(0.32, 0.72, 0, 1)')
    .duration(duration)
    .addAnimation(parts);
}
