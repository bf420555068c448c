import type { Type } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import type { ModalController } from '@ionic/angular/modal-controller';

export interface SheetOptions extends Pick<ModalOptions, 'id' | 'cssClass' | 'backdropDismiss'> {
  /** What a screen reader calls the sheet. */
  readonly name: string;
  /** The component's inputs. */
  readonly inputs?: object;
}

/** Opens a component as a sheet, which closes itself by the `IonModalToken` that it injects. */
export async function openSheet(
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

/** Opens a sheet and waits for its answer; none when the sheet is left without one. */
export async function askOnSheet<Answer>(
  modals: ModalController,
  component: Type<unknown>,
  options: SheetOptions,
): Promise<Answer | undefined> {
  const sheet = await openSheet(modals, component, options);
  return (await sheet.onWillDismiss<Answer>()).data;
}
