/*
 * Lets a candidate pass on their referral code and link by copying or sharing them. Both handlers
 * can end in copy(), which writes to the clipboard, tells the outcome in a toast and returns
 * whether the write worked. Only the copied ID keeps that result, in isCopied; sharing leaves the
 * flag alone.
 */
import { Component, inject, input, output, signal } from '@angular/core';
import { ShareSheet } from '@app/core/device/share-sheet';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import type { UserInfo } from '@app/core/session/session-records';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { QrCodeComponent } from '@app/ui/qr-code/qr-code.component';

/** A candidate's own code and link for friends. */
@Component({
  selector: 'app-referral-card',
  imports: [QrCodeComponent],
  templateUrl: './referral-card.component.html',
  styleUrl: './referral-card.component.scss',
})
export class ReferralCardComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly platform = inject(PlatformInfo);
  private readonly sheet = inject(ShareSheet);

  readonly user = input.required<Partial<UserInfo>>();
  readonly link = input.required<string | undefined>();
  /** Goes before the link when it is shared. */
  readonly message = input.required<string>();
  readonly formWanted = output();

  protected readonly isCopied = signal(false);
  protected readonly shareIcon = this.platform.isAndroid
    ? '/assets/icon/rf-share.svg'
    : '/assets/icon/rf-upload.svg';

  protected async onShare(link: string): Promise<void> {
    // On this branch message and link become one text with nothing put between them, so a space
    // has to be part of the message. The share sheet gets them as separate fields.
    if (this.platform.isPlatformCheckForShareUrl()) {
      await this.copy(`${this.message()}${link}`, 'Referral link copied.');
    } else await this.sheet.share({ text: this.message(), url: link });
  }

  protected async onCopy(): Promise<void> {
    const id = String(this.user().candidateId);
    // A later failed copy sets the flag back to false.
    this.isCopied.set(await this.copy(id, 'Referral ID copied to clipboard.'));
  }

  private async copy(text: string, told: string): Promise<boolean> {
    try {
      // Only the clipboard write is inside the try: its rejection becomes false, while one from
      // the success toast would reach the caller.
      await navigator.clipboard.writeText(text);
    } catch {
      await this.feedback.presentErrorToast({ msg: 'This could not be copied.', duration: 3000 });
      return false;
    }
    await this.feedback.presentToast(told, { duration: 2000 });
    return true;
  }
}
