// What lies over a page, as Ionic keeps it in the document: the topmost comes last.

import type { ApplicationRef } from '@angular/core';
import { idle, waitAtMost } from '../idle';

interface Overlay extends HTMLElement {
  readonly backdropDismiss: boolean;
  dismiss(data?: unknown, role?: string): Promise<boolean>;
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

/** Ends when nothing is sent, asked or told any more: that has its end above the page of which it speaks. */
export async function allAnswered(app: ApplicationRef): Promise<void> {
  const before = new Set(document.querySelectorAll(SHEETS));
  // A "yes" can lead to a small sheet, which asks for the reason.
  const asked = shown('ion-alert', 'ion-loading', 'ion-modal.app-sheet');
  const open = () =>
    [...document.querySelectorAll<Overlay>(asked)].find((each) => !before.has(each));
  for (let each = open(); each; each = open()) {
    await each.onDidDismiss();
    // What follows can take a moment: its result, or the way back.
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
