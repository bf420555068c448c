import type { Type } from '@angular/core';
import type { ModalOptions, PopoverOptions } from '@ionic/angular';
import type { ModalController } from '@ionic/angular/modal-controller';
import type { PopoverController } from '@ionic/angular/popover-controller';

export interface SheetOptions extends Pick<ModalOptions, 'id' | 'cssClass' | 'backdropDismiss'> {
  /** What a screen reader calls the sheet. */
  readonly name: string;
  /** The component's inputs. */
  readonly inputs?: object;
}

/** Sheets that are still coming up: until they cover the screen, a second tap can ask for them again. */
const opening = new Map<Type<unknown>, Promise<HTMLIonModalElement>>();

/**
 * Opens a component as a sheet, which closes itself by the `IonModalToken` that it injects. Who asks for one
 * that is just coming up gets that one.
 */
export function openSheet(
  modals: ModalController,
  component: Type<unknown>,
  options: SheetOptions,
): Promise<HTMLIonModalElement> {
  const known = opening.get(component);
  if (known) return known;
  const sheet = present(modals, component, options).finally(() => opening.delete(component));
  opening.set(component, sheet);
  return sheet;
}

async function present(
  modals: ModalController,
  component: Type<unknown>,
  { name, inputs, ...options }: SheetOptions,
): Promise<HTMLIonModalElement> {
  const sheet = await modals.create({
    ...options,
    component,
    componentProps: { ...inputs },
    htmlAttributes: { 'aria-label': name },
  });
  await sheet.present();
  return sheet;
}

/** Opens a sheet and waits for its answer; none when it is left without one, or was asked for twice. */
export async function askOnSheet<Answer>(
  modals: ModalController,
  component: Type<unknown>,
  options: SheetOptions,
): Promise<Answer | undefined> {
  if (opening.has(component)) return undefined;
  const sheet = await openSheet(modals, component, options);
  return (await sheet.onWillDismiss<Answer>()).data;
}

const openingPopovers = new Set<unknown>();

/** Opens a component at the tapped place; nothing when it is just coming up for an earlier tap. */
export async function openPopover(
  popovers: PopoverController,
  options: PopoverOptions,
): Promise<HTMLIonPopoverElement | undefined> {
  const { component } = options;
  if (openingPopovers.has(component)) return undefined;
  openingPopovers.add(component);
  try {
    const popover = await popovers.create(options);
    await popover.present();
    return popover;
  } finally {
    openingPopovers.delete(component);
  }
}
