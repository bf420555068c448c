import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@ionic/angular/modal-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { page } from 'vitest/browser';
import { Loaders } from '../feedback/loaders';
import { SessionStore } from '../session/session-store';
import { askBeforeClosing } from './unsaved-changes';

@Component({ template: '<button (click)="close()">Close</button>' })
class NoteSheet {
  private readonly sheet = inject(IonModalToken);

  constructor() {
    askBeforeClosing({ hasUnsavedChanges: () => true });
  }

  close(): void {
    void this.sheet.dismiss();
  }
}

it('A sheet with unsaved changes asks once before it closes, unless the person has signed out', async () => {
  TestBed.configureTestingModule({
    providers: [provideIonicAngular({ animated: false, useSetInputAPI: true })],
  });
  const isSignedIn = vi.spyOn(TestBed.inject(SessionStore), 'isUserLoggedIn').mockReturnValue(true);
  const sheets = TestBed.inject(ModalController);
  const open = async () => (await sheets.create({ component: NoteSheet })).present();
  const close = page.getByRole('button', { name: 'Close' });
  const answer = (name: string) => page.getByRole('button', { name, exact: true }).click();

  await open();
  await close.click();
  await answer('Stay');
  await close.click();
  await answer('Leave');
  await expect.element(close).not.toBeInTheDocument();

  await open();
  const loaders = TestBed.inject(Loaders);
  await loaders.presentLoader();
  // A push taps nothing: it closes the sheet below the loader.
  const closeBelow = () => (close.element() as HTMLElement).click();
  closeBelow();
  await expect.element(close).toBeVisible();
  await expect
    .element(page.getByRole('button', { name: 'Leave', exact: true }))
    .not.toBeInTheDocument();
  // The loader is still on its way out when somebody is led away: then there is a question all the same.
  loaders.dismissLoader();
  closeBelow();
  await answer('Stay');

  isSignedIn.mockReturnValue(false);
  await close.click();
  await expect.element(close).not.toBeInTheDocument();
});
