import { profileSections } from './profile-sections';
import { judgeSections, type SectionFacts } from './section-rules';

const status = {
  personalInformation: true,
  employmentHistory: false,
  education: false,
  skillChecklist: false,
  licenses: true,
  reference: false,
  certifications: false,
  completeAndSubmit: false,
  disclaimer: true,
};

function judge(codes: string, facts: Partial<SectionFacts> = {}) {
  return judgeSections(profileSections, {
    asksFor: (code) => codes.split(' ').includes(code),
    status,
    hasSertifiDocuments: true,
    hasResume: false,
    ...facts,
  });
}

describe('the sections of a profile', () => {
  it.each([
    ['', {}, '1 General Information'],
    [
      'EDUCATION LICENSE APPLICATION_OF_EMPLOYMENT',
      {},
      '1 General Information, 2 Resume / CV, 3 License(s), 4 Complete & Sign',
    ],
    ['SERTIFI_CREDENTIALS', { hasSertifiDocuments: false }, '1 General Information'],
    ['SERTIFI_CREDENTIALS', {}, '1 General Information, 2 Complete & Sign'],
  ])('that the agency asks for with "%s" %o', (codes, facts, shown) => {
    const rows = judge(codes, facts).filter((each) => each.display);
    expect(rows.map(({ stepNumber, label }) => `${stepNumber} ${label}`).join(', ')).toBe(shown);
  });

  it('keep their numbers while they are hidden', () => {
    expect(judge('LICENSE').map((each) => each.stepNumber)).toEqual([1, 2, 3, 2, 5, 6, 8]);
  });

  it.each([
    ['resume', 'EDUCATION', {}, false],
    ['resume', 'EDUCATION', { hasResume: true }, true],
    ['resume', 'EDUCATION', { status: { ...status, education: true } }, true],
    ['resume', 'EDUCATION WORKHISTORY', { status: { ...status, education: true } }, false],
    ['resume', 'EDUCATION', { status: {} }, undefined],
    ['licenses', 'LICENSE', {}, true],
    ['completeAndSubmit', 'DISCLAIMER', { status: {} }, undefined],
    ['completeAndSubmit', 'DISCLAIMER', {}, true],
    ['completeAndSubmit', 'DISCLAIMER APPLICATION_OF_EMPLOYMENT', {}, false],
    ['completeAndSubmit', 'DISCLAIMER SERTIFI_CREDENTIALS', {}, false],
    ['completeAndSubmit', 'DISCLAIMER SERTIFI_CREDENTIALS', { hasSertifiDocuments: false }, true],
    [
      'completeAndSubmit',
      'DISCLAIMER SERTIFI_CREDENTIALS',
      { status: { ...status, sertifiCredentials: true } },
      true,
    ],
  ])('%s with "%s" %o: complete is %s', (key, codes, facts, complete) => {
    expect(judge(codes, facts).find((each) => each.key === key)?.complete).toBe(complete);
  });
});
