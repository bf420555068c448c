// What lies over a page, as Ionic keeps it in the document: the topmost comes last.

import type { ApplicationRef } from '@angular/core';
import { idle, waitAtMost } from '../idle';

interface Overlay extends HTMLElement {
  readonly backdropDismiss: boolean;
  dismiss(data?: unknown, role?: string): Promise<boolean>;
}

/** An alert or a loader. */
interface Notice extends Overlay {
  readonly buttons?: readonly unknown[];
  onDidDismiss(): Promise<unknown>;
}

interface Menu extends HTMLElement {
  close(): Promise<boolean>;
  isOpen(): Promise<boolean>;
}

const shown = (...tags: readonly string[]) =>
  tags.map((tag) => `${tag}:not(.overlay-hidden)`).join();

/** Part of a page, and of no use without it. */
const SHEETS = shown('ion-modal', 'ion-popover');
const QUESTIONS = shown('ion-alert', 'ion-action-sheet');
const MENU = 'ion-menu.show-menu';

/** Something waits for the person there. */
export function isCovered(): boolean {
  return document.querySelector([SHEETS, QUESTIONS, MENU].join()) !== null;
}

export function isLoading(): boolean {
  return document.querySelector(shown('ion-loading')) !== null;
}

/**
 * Ionic keeps the page below still, and hidden from screen readers, while something lies over it. When two of
 * these close at once, like a loader and its sheet, it forgets to give the page back.
 */
export function giveBackPage(): void {
  if (isCovered() || isLoading()) return;
  document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}

export function topOverlay(): Overlay | undefined {
  return [...document.querySelectorAll<Overlay>([SHEETS, QUESTIONS].join())].at(-1);
}

/** What belongs to a button of the page below, and has no place above the next one. */
export function closeMenuAndPopovers(): void {
  const hanging = shown('ion-popover', 'ion-action-sheet');
  for (const each of document.querySelectorAll<Overlay>(hanging)) void each.dismiss();
  closeMenu();
}

/**
 * Before somebody is led elsewhere: what is sent or told has its end above the page of which it speaks. A question is
 * put aside, as by "Cancel".
 */
export async function allTold(app: ApplicationRef): Promise<void> {
  const open = () => document.querySelector<Notice>(shown('ion-alert', 'ion-loading'));
  for (let each = open(); each; each = open()) {
    const isQuestion = each.buttons && each.buttons.length > 1;
    if (isQuestion) void each.dismiss(undefined, 'cancel');
    await each.onDidDismiss();
    // What follows can take a moment: the result of what was sent, or the way back.
    await waitAtMost(1000, idle(app));
  }
}

export function closeMenu(): void {
  const menu = document.querySelector<Menu>(MENU);
  void menu?.close().then(async (hasHeard) => {
    if (hasHeard || (await menu.isOpen())) return;
    // While it still slides in, it hears nothing.
    menu.addEventListener('ionDidOpen', () => void menu.close(), { once: true });
  });
}
