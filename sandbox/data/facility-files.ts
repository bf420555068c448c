/** How far a candidate is at a facility that the candidate has asked to work at. */
export interface FacilityFile {
  readonly candidateId: number;
  readonly clientId: number;
  readonly specialtyId: number;
  /** 0 to 100; a complete file opens the facility's shifts to the candidate. */
  compliancePercent: number;
  noOfItemExpiring: number;
}

const perDiemNurse = 1002;

export const sampleFacilityFiles = (): FacilityFile[] =>
  [
    { clientId: 502, specialtyId: 11, compliancePercent: 100, noOfItemExpiring: 0 },
    { clientId: 503, specialtyId: 11, compliancePercent: 100, noOfItemExpiring: 2 },
    { clientId: 505, specialtyId: 11, compliancePercent: 64, noOfItemExpiring: 1 },
    { clientId: 552, specialtyId: 12, compliancePercent: 20, noOfItemExpiring: 0 },
  ].map((each) => ({ ...each, candidateId: perDiemNurse }));

/** The heart institute trains nobody: it takes only who has worked in the specialty before. */
export const takesNobodyNew = [554];
