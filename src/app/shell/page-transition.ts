import { type Animation, createAnimation } from '@ionic/core/components';

interface Transition {
  readonly enteringEl: HTMLElement;
  readonly leavingEl?: HTMLElement;
}

/** Every page slides in from the right while the one before is gone at once. */
export function pageTransition(_outlet: HTMLElement, pages: Transition): Animation {
  const entering = createAnimation()
    .addElement(pages.enteringEl)
    .beforeRemoveClass('ion-page-invisible')
    .duration(400)
    .easing('cubic-bezier(0.32, 0.72, 0, 1)')
    .fromTo('transform', 'translateX(200px)', 'translateX(0)')
    .fromTo('opacity', 0.5, 1);
  const transition = createAnimation().addAnimation(entering);
  if (pages.leavingEl) {
    const leaving = createAnimation().addElement(pages.leavingEl).duration(1);
    transition.addAnimation(leaving.fromTo('opacity', 1, 0));
  }
  return transition;
}
