import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import type { SertifiDocument } from '@app/core/documents/sertifi-document';
import { SignatureService } from '@app/core/documents/signature.service';
import { WaitService } from '@app/core/feedback/wait.service';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { IonContent } from '@ionic/angular/ion-content';
import { defaultIfEmpty, lastValueFrom } from 'rxjs';
import { CandidateProfileService } from '../../candidate-profile.service';
import { SectionBackComponent } from '../../section-parts/section-back.component';
import { CompleteAndSignService } from '../complete-and-sign.service';
import type { AoeRecord } from '../complete-and-sign-records';
import { SignedForms } from '../signed-forms';
import { SignCardComponent } from './sign-card.component';

/** Everything that the candidate signs for the agency. */
@Component({
  selector: 'app-complete-and-sign',
  imports: [IonContent, LoadFailedComponent, SectionBackComponent, SignCardComponent],
  template: `
    <ion-content>
      <div class="app-stack">
        @if (has().disclaimer) {
          <app-sign-card
            name="Disclaimer"
            buttonText="View/Edit Disclaimer"
            [isDone]="profile.profileStatus.disclaimer"
            [isNext]="next() === 'disclaimer'"
            [changed]="lastModifiedZonedDate()"
            [isAwaited]="isLoading()"
            (opened)="open('update')"
          />
        }
        @if (has().application) {
          <app-sign-card
            name="Complete & Sign"
            buttonText="Sign Application"
            [isDone]="profile.profileStatus.completeAndSubmit"
            [isNext]="next() === 'application'"
            [changed]="aoeDetails()?.lastModifiedZonedDate"
            [isAwaited]="isLoading()"
            (opened)="signApplication()"
          />
        }
        @if (has().documents) {
          @for (document of sertiCredentials(); track $index) {
            <app-sign-card
              buttonText="Sign Document"
              [name]="document.label"
              [isDone]="document.sertifiSigned ?? false"
              [isNext]="next() === document"
              [isClosed]="document.sertifiSigned ?? false"
              [changed]="document.lastModifiedZonedDate"
              (opened)="signDocument(document)"
            />
          }
          @if (hasFailed()) {
            <app-load-failed what="Your documents" (retryWanted)="loadDocuments()" />
          }
        }
      </div>
    </ion-content>
    <app-section-back />
  `,
})
export class CompleteAndSignPage {
  private readonly destroyRef = inject(DestroyRef);
  private readonly permissions = inject(PermissionsService);
  private readonly responses = inject(ResponseHandler);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly signatures = inject(SignatureService);
  private readonly signed = inject(SignedForms);
  private readonly signing = inject(CompleteAndSignService);
  private readonly wait = inject(WaitService);
  protected readonly profile = inject(CandidateProfileService);

  protected readonly has = computed(() => {
    const asksFor = (code: string) => this.permissions.hasOrganizationSectionPermission(code);
    return {
      disclaimer: asksFor('DISCLAIMER'),
      application: asksFor('APPLICATION_OF_EMPLOYMENT'),
      documents: asksFor('SERTIFI_CREDENTIALS'),
    };
  });
  protected readonly aoeDetails = signal<AoeRecord | null>(null);
  /** The form may just have changed it. */
  private readonly isOutdated = signal(true);
  protected readonly lastModifiedZonedDate = signal<string | null>(null);
  protected readonly isLoading = signal(true);
  protected readonly sertiCredentials = signal<readonly SertifiDocument[]>([]);
  protected readonly hasFailed = signal(false);
  protected readonly next = computed(() => {
    const { disclaimer, completeAndSubmit } = this.profile.profileStatus;
    if (this.has().disclaimer && disclaimer === false) return 'disclaimer';
    if (this.has().application && completeAndSubmit === false) return 'application';
    return this.sertiCredentials().find((each) => !each.sertifiSigned);
  });

  ionViewWillEnter(): void {
    this.isOutdated.set(true);
    void this.signed.rest.resume();
    void this.load();
  }

  protected async signApplication(): Promise<void> {
    const known = this.isOutdated() ? null : this.aoeDetails();
    this.profile.setProfileSectionDetails('completeAndSubmit', known);
    await this.open('sign');
  }

  protected async open(path: 'sign' | 'update'): Promise<void> {
    await this.router.navigate([path], {
      relativeTo: this.route,
      queryParamsHandling: 'preserve',
    });
  }

  protected signDocument(document: SertifiDocument): void {
    this.signatures
      .signDocument(this.findNewest(document))
      // Where nobody could tell whether the signature has arrived, the fresh list does.
      .pipe(defaultIfEmpty(undefined), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.loadDocuments());
  }

  /** The agency may have put another one in its place since it was listed. */
  private async findNewest({
    candidateCertificateId,
    candidateCredentialId,
  }: SertifiDocument): Promise<SertifiDocument | undefined> {
    try {
      const documents = await this.wait.until(() => this.signing.getSertiCredentials());
      const newest = documents.find(
        (each) =>
          each.candidateCertificateId === candidateCertificateId &&
          each.candidateCredentialId === candidateCredentialId,
      );
      return newest?.sertifiSigned ? undefined : newest;
    } catch (error) {
      await this.responses.tell(error);
      return undefined;
    }
  }

  /** One after the other; what fails leaves its card as it was. */
  private async load(): Promise<void> {
    this.isLoading.set(true);
    try {
      const details = await lastValueFrom(this.signing.getAoeDetails());
      if (details) this.aoeDetails.set(details);
      this.isOutdated.set(false);
    } catch {
      // The form asks again before it is filled in.
    }
    try {
      const updated = await lastValueFrom(this.signing.getAgencyDisclaimerDate());
      if (updated?.modifiedDate) this.lastModifiedZonedDate.set(updated.modifiedDate);
    } catch {
      // Only the day is missing.
    }
    this.isLoading.set(false);
    await this.loadDocuments();
  }

  protected async loadDocuments(): Promise<void> {
    try {
      this.sertiCredentials.set(await lastValueFrom(this.signing.getSertiCredentials()));
      this.hasFailed.set(false);
      this.profile.percentageChange.next();
    } catch {
      this.hasFailed.set(true);
    }
  }
}
