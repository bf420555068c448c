import type { Type } from '@angular/core';
import { isStillWanted, lastAsking, lastLeaving } from '@app/core/navigation/asked-here';
import type { ModalOptions, PopoverOptions } from '@ionic/angular';
import type { ModalController } from '@ionic/angular/modal-controller';
import type { PopoverController } from '@ionic/angular/popover-controller';

export interface SheetOptions extends Pick<ModalOptions, 'id' | 'cssClass' | 'backdropDismiss'> {
  /** What a screen reader calls the sheet. */
  readonly name: string;
  /** The component's inputs. */
  readonly inputs?: object;
}

/** What an opener needs of a sheet. */
export interface OpenedSheet extends Pick<HTMLIonModalElement, 'dismiss'> {
  onDidDismiss<Answer>(): Promise<{ data?: Answer; role?: string }>;
  onWillDismiss<Answer>(): Promise<{ data?: Answer; role?: string }>;
}

const noAnswer = () => Promise.resolve({});
/** It came when the person had gone elsewhere: for its opener it is closed already. */
const stayedAway: OpenedSheet = {
  dismiss: () => Promise.resolve(false),
  onDidDismiss: noAnswer,
  onWillDismiss: noAnswer,
};

interface Opening {
  readonly sheet: Promise<OpenedSheet>;
  /** The last tap before it covered the screen; none while it comes up. */
  readonly asking?: number;
  readonly leaving: number;
}

/** Until a sheet covers the screen, a second tap can ask for it again, and on a slow phone that shows later. */
const openings = new Map<Type<unknown>, Opening>();

function sheetOnItsWay(component: Type<unknown>): Promise<OpenedSheet> | undefined {
  const { sheet, asking = lastAsking(), leaving } = openings.get(component) ?? {};
  return asking === lastAsking() && leaving === lastLeaving() ? sheet : undefined;
}

/**
 * Opens a component as a sheet, which closes itself by the `IonModalToken` that it injects. Who asks for one
 * that is just coming up gets that one; who has gone back while it was loading gets none.
 */
export function openSheet(
  modals: ModalController,
  component: Type<unknown>,
  options: SheetOptions,
): Promise<OpenedSheet> {
  const known = sheetOnItsWay(component);
  if (known) return known;
  const leaving = lastLeaving();
  const sheet = present(modals, component, options);
  const forget = () => openings.get(component)?.sheet === sheet && openings.delete(component);
  openings.set(component, { sheet, leaving });
  sheet.then((opened) => {
    openings.set(component, { sheet, leaving, asking: lastAsking() });
    void opened.onWillDismiss().then(forget);
  }, forget);
  return sheet;
}

async function present(
  modals: ModalController,
  component: Type<unknown>,
  { name, inputs, ...options }: SheetOptions,
): Promise<OpenedSheet> {
  if (!isStillWanted()) return stayedAway;
  const leaving = lastLeaving();
  const sheet = await modals.create({
    ...options,
    component,
    componentProps: { ...inputs },
    htmlAttributes: { 'aria-label': name },
  });
  if (!isStillWanted() || leaving !== lastLeaving()) {
    sheet.remove();
    return stayedAway;
  }
  await sheet.present();
  return sheet;
}

/** Opens a sheet and waits for its answer; none when it is left without one, or was asked for twice. */
export async function askOnSheet<Answer>(
  modals: ModalController,
  component: Type<unknown>,
  options: SheetOptions,
): Promise<Answer | undefined> {
  if (sheetOnItsWay(component)) return undefined;
  const sheet = await openSheet(modals, component, options);
  return (await sheet.onWillDismiss<Answer>()).data;
}

const openingPopovers = new Set<unknown>();

/** What belongs to a tapped place stands beside it no more once the phone is turned. */
function closeWhenTurned(popover: HTMLIonPopoverElement): void {
  const close = () => void popover.dismiss();
  screen.orientation.addEventListener('change', close);
  void popover.onDidDismiss().then(() => {
    screen.orientation.removeEventListener('change', close);
  });
}

/** What has no room below the tapped place takes that place, too. */
function showWhole(popover: HTMLIonPopoverElement): void {
  const content = popover.shadowRoot?.querySelector<HTMLElement>('.popover-content');
  if (!content || content.scrollHeight <= content.clientHeight) return;
  popover.arrow = false;
  content.style.top = 'auto';
}

/** Opens a component at the tapped place; nothing when it is just coming up for an earlier tap. */
export async function openPopover(
  popovers: PopoverController,
  options: PopoverOptions,
): Promise<HTMLIonPopoverElement | undefined> {
  const { component } = options;
  if (openingPopovers.has(component) || !isStillWanted()) return undefined;
  openingPopovers.add(component);
  try {
    const popover = await popovers.create(options);
    await popover.present();
    if (options.event) {
      showWhole(popover);
      closeWhenTurned(popover);
    }
    return popover;
  } finally {
    openingPopovers.delete(component);
  }
}
