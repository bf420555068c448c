import { inject, Service } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { map } from 'rxjs';
import { CredentialsService } from '../../credentials/credentials.service';
import { credentialInResume, licenseInResume } from '../../credentials/paper-rules';
import { type ResumeBuilderSection, ResumeSections } from '../../hub/resume/resume-sections';

/** All parts of the resume: what was learned, where the candidate worked, and what proves it. */
@Service()
export class BuildResumeSections {
  private readonly credentials = inject(CredentialsService);
  private readonly feedback = inject(FeedbackService);

  readonly all: readonly ResumeBuilderSection[] = [
    ...inject(ResumeSections).all,
    {
      key: 'certifications',
      path: 'certification',
      code: 'CERTIFICATION_CREDENTIAL',
      label: 'Certifications',
      load: () =>
        this.credentials
          .getCredentialsCertificationList()
          .pipe(map((records) => records.map((each) => credentialInResume(each, new Date())))),
    },
    {
      key: 'licenses',
      path: 'licenses',
      code: 'LICENSE',
      label: 'Licenses',
      load: () =>
        this.credentials
          .getLicenseList()
          .pipe(map((records) => records.map((each) => licenseInResume(each, new Date())))),
      remove: (id) => this.credentials.deleteLicenseList(id),
      tellRemoved: () =>
        this.feedback.tell({
          message: 'License has been successfully deleted!',
          buttons: ['Ok'],
        }),
    },
  ];
}
