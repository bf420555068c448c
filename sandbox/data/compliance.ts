/*
 * Builds the sample compliance files: what each candidate still owes or has handed in, per
 * assignment, per specialty at a facility, or in general. Short tuples of label, section and kind
 * are combined with a status into rows, and one helper turns the rows into full requirements with
 * ids that fit the file's scope. The lists of rows are shared by several files, but each
 * requirement is a new object, so changing one leaves the others alone. Ids come from one counter
 * for the whole module.
 */
import type { ComplianceItem } from '../../src/app/compliance/compliance-list.ts';
import { lifeSupportEnds } from './credentials.ts';
import { day } from './dates.ts';

/**
 * Lifts readonly from the app's record, so that a requirement can be changed when something is
 * handed in.
 */
type Mutable<Item> = { -readonly [Name in keyof Item]: Item[Name] };

/** One thing that a file asks for, and what the candidate has handed in for it. */
export interface Requirement extends Mutable<ComplianceItem> {
  status: 'missing' | 'pendingReview' | 'expiredExpiring' | 'completed';
  documents: readonly File[];
}

/** What a candidate needs for one assignment, for one specialty at a facility, or in general. */
export interface ComplianceFile {
  readonly candidateId: number;
  /**
   * This or facility gives the file its scope, and with neither it belongs to the candidate in
   * general. The scope also decides which ids its requirements carry.
   */
  readonly jobSubmittalId?: number;
  readonly facility?: {
    readonly clientId: number;
    readonly professionId: number;
    readonly specialtyId: number;
  };
  /** A certificate or licence in the profile counts here without a second upload. */
  readonly followsProfile?: boolean;
  readonly fileDueDate?: string;
  readonly requirements: readonly Requirement[];
}

type Kind = 'Credential' | 'Certificate' | 'License';
/**
 * A tuple without a kind is treated as a Credential by the file helper.
 */
type Wanted = readonly [label: string, section: 1 | 2 | 3, kind?: Kind];
type How = Partial<Requirement>;

/**
 * As const keeps the literal types 1, 2 and 3, which the section of a Wanted demands; plain
 * numbers would not fit.
 */
const [task, upload, signature] = [1, 2, 3] as const;

/**
 * The order matters: begunFile takes the first two entries and one facility's file the first
 * three, so a new entry belongs at the end.
 */
const done: readonly Wanted[] = [
  ['State License', upload, 'License'],
  ['ACLS Certification', upload, 'Certificate'],
  ['Hepatitis B Vaccination', upload],
  ['MMR Vaccination', upload],
  ['Varicella Titer', upload],
  ['Tdap Vaccination', upload],
  ['Background Check', task],
  ['Drug Screen', task],
  ['Identity Document', upload],
  ['Employment Eligibility Form', signature],
  ['Code of Conduct', signature],
  ['Confidentiality Agreement', signature],
  ['Fire Safety Training', task],
  ['Patient Rights Training', task],
  ['Infection Control Training', task],
];

const units = ['Telemetry', 'Step-Down', 'Emergency', 'Medical', 'Surgical', 'Recovery', 'Float'];
/**
 * The position of each topic picks its section in largeHospital, so reordering these changes what
 * the candidate is asked to do.
 */
const topics = ['Equipment Check-Off', 'Orientation', 'Medication Test', 'Policy Acknowledgement'];

/**
 * Counted up before use, so the first id is 300001. The start lies above the 299999 that one
 * sample requirement sets by hand.
 */
let lastId = 300_000;

/** The ids by which the app names it: those of an assignment, of a facility's specialty, or of the candidate. */
function idsOf(kind: Kind, { jobSubmittalId, facility }: Partial<ComplianceFile>): How {
  const id = ++lastId;
  // All three forms are built and the kind picks one, so exactly one candidate id is set.
  const ofCandidate = {
    Credential: { candidateCredentialId: id },
    Certificate: { candidateCertificateId: id },
    License: { candidateLicId: id },
  }[kind];
  // An assignment takes precedence over a facility when a file names both.
  if (jobSubmittalId !== undefined) {
    // The short names complete the field name, so a Certificate gives jobSubmittalCertId.
    const name = { Credential: 'CredentialId', Certificate: 'CertId', License: 'ProfLicId' }[kind];
    return { ...ofCandidate, jobSubmittalId, [`jobSubmittal${name}`]: id };
  }
  if (!facility) return ofCandidate;
  // Not the same table as above: a Credential is CredId here, but CredentialId for an assignment.
  const name = { Credential: 'CredId', Certificate: 'CertId', License: 'ProfLicId' }[kind];
  // The specialty id joins two numbers: client 502 with specialty 11 gives 50211. Pairs stay
  // distinct as long as specialty ids are below 100.
  return {
    ...ofCandidate,
    candidateClientSpecialtyId: facility.clientId * 100 + facility.specialtyId,
    [`candidateClientSpecialty${name}`]: id,
  };
}

/** A file whose requirements are given by how far they are. */
function file(
  of: Omit<ComplianceFile, 'requirements'>,
  ...rows: readonly (readonly [Requirement['status'], Wanted, How?])[]
): ComplianceFile {
  // Each row uses up two numbers, one in idsOf and then one for entityId. The row's own details
  // are spread last, so they can override anything set before them.
  const requirements = rows.map(
    ([status, [label, section, kind = 'Credential'], how]): Requirement => ({
      ...idsOf(kind, of),
      entityId: ++lastId,
      label,
      section,
      status,
      documents: [],
      ...how,
    }),
  );
  return { ...of, requirements };
}

/**
 * As const keeps each row a tuple; otherwise it would widen to an array that file does not accept.
 */
const completed = (wanted: readonly Wanted[]) =>
  wanted.map((each) => ['completed', each, { committedDate: day(-20) }] as const);

/**
 * Kept out of the list of finished items because its state differs between files: completed in
 * some, missing, expiring or expired in others.
 */
const lifeSupport: Wanted = ['BLS Certification', upload, 'Certificate'];

/**
 * The second parameter of file is its rest parameter, so this is the type of a single row.
 */
type Row = Parameters<typeof file>[1];

/**
 * The dates here are worked out once, when the module loads, unlike those written inside
 * sampleCompliance, which are new with each call.
 */
const openStates: readonly Row[] = [
  [
    'missing',
    ['Influenza Vaccination', upload],
    { expirationDateRequired: true, clientNote: 'Of the present season.' },
  ],
  [
    'missing',
    ['Physical Examination', upload],
    {
      declinedReason: 'The physician’s signature is missing on the second page.',
      mobileStatus: 'DECLINED',
      committedDate: day(4),
    },
  ],
  [
    'missing',
    ['Professional Reference', upload],
    { disableMobileUpload: true, mobileNotes: 'Your recruiter collects it for you.' },
  ],
  ['missing', ['Facility Handbook', signature], { mobileNotes: 'Please read all 24 pages.' }],
  ['missing', ['Scheduling Agreement', signature]],
  ['missing', ['Charting System Training', task], { clientNote: 'About 45 minutes, online.' }],
  ['pendingReview', ['Fit Test', upload], { uploadedDate: day(-1) }],
  ['pendingReview', ['Color Vision Test', upload], { mobileStatusDate: day(-3) }],
];

/** Everything that can happen to a requirement, once. */
const everyState = (expiring: Wanted, expiryDate: string): readonly Row[] => [
  [
    'expiredExpiring',
    ['Tuberculosis Test', upload],
    {
      expired: true,
      expiryDate: day(-6),
      expirationDateRequired: true,
      clientNote: 'A skin or blood test of the last twelve months.',
      mobileNotes: 'You can have it done free of charge at any of our partner clinics.',
    },
  ],
  ['expiredExpiring', expiring, { expiring: true, expiryDate, expirationDateRequired: true }],
  ...openStates,
];

/** Sixty: what a large hospital asks for. */
const largeHospital = [
  ...everyState(['Arrhythmia Certification', upload, 'Certificate'], day(24)),
  ...units.flatMap((unit) =>
    topics.map((topic, index) => {
      // Orientation has index 1 and becomes an upload, Policy Acknowledgement has index 3 and
      // becomes a signature. The fallback only satisfies the type, as all four topics have a
      // section. The total is 10 rows from everyState, 7 times 4 from here, and 15 plus 7
      // completed ones, which makes 60.
      const section = ([task, upload, task, signature] as const)[index] ?? task;
      return ['missing', [`${unit} ${topic}`, section]] as const;
    }),
  ),
  ...completed([...done, ...units.map((unit) => [`${unit} Skills Checklist`, task] as const)]),
];

const travelNurse = 1001;
const perDiemNurse = 1002;
const newcomer = 1003;
const staffNurse = 1004;
const veteran = 1008;

/**
 * Gives only the scope, always for the per diem nurse and profession 1. It can be spread to add
 * more, such as a due date.
 */
const facility = (clientId: number, specialtyId: number) => ({
  candidateId: perDiemNurse,
  facility: { clientId, professionId: 1, specialtyId },
});

/** What a facility asks for first of somebody who wants to work there. */
export const begunFile = (candidateId: number, place: ComplianceFile['facility']): ComplianceFile =>
  file(
    { candidateId, ...(place && { facility: place }), followsProfile: true },
    ['missing', lifeSupport, { expirationDateRequired: true }],
    ...done.slice(0, 2).map((each) => ['missing', each, { expirationDateRequired: true }] as const),
    ['missing', ['Physical Examination', upload]],
    ['missing', ['Facility Handbook', signature]],
  );

/**
 * Every call builds new files with new ids, so nothing should rely on a fixed requirement id.
 * Where a life support certificate is about to expire, its date is taken from lifeSupportEnds for
 * two of the candidates, to agree with the credentials data.
 */
export const sampleCompliance = (): ComplianceFile[] => [
  file({ candidateId: travelNurse, jobSubmittalId: 8101 }, ...completed([lifeSupport, ...done])),
  file(
    { candidateId: travelNurse, jobSubmittalId: 8102 },
    ...everyState(lifeSupport, lifeSupportEnds.travelNurse),
    ...completed(done),
  ),
  ...[8103, 8104].map((jobSubmittalId) =>
    file({ candidateId: travelNurse, jobSubmittalId }, ...completed(done)),
  ),
  file({ candidateId: staffNurse, jobSubmittalId: 8111 }, ...completed(done)),
  file({ candidateId: veteran }, ...everyState(lifeSupport, day(24)), ...completed(done)),
  file(facility(502, 11), ...openStates, ...completed(done)),
  file(
    { ...facility(502, 12), fileDueDate: day(5) },
    ['missing', ['Critical Care Competency', task]],
    ['pendingReview', ['Rhythm Recognition Test', upload], { uploadedDate: day(-2) }],
    ...completed(done.slice(0, 3)),
  ),
  file(facility(503, 11), ...largeHospital),
  file(facility(504, 11), ...completed(done)),
  file(facility(505, 11), ...completed([lifeSupport, ...done])),
  file(
    facility(552, 12),
    [
      'expiredExpiring',
      lifeSupport,
      { expiring: true, expiryDate: lifeSupportEnds.perDiemNurse, expirationDateRequired: true },
    ],
    ...completed(done),
  ),
  file(
    { candidateId: newcomer, followsProfile: true },
    ['expiredExpiring', lifeSupport, { expired: true, expiryDate: day(-40) }],
    ['missing', ['State License', upload, 'License'], { expirationDateRequired: true }],
    // A facility has asked for it, too.
    ['missing', ['Hepatitis B Vaccination', upload], { candidateClientSpecialtyCredId: 299_999 }],
    ['missing', ['Safety Training', task]],
    ['pendingReview', ['Identity Document', upload], { uploadedDate: day(-1) }],
    ...completed([['MMR Vaccination', upload]]),
  ),
];

/** What is left to hand in for an assignment that was just booked. */
export const bookedFile = (candidateId: number, jobSubmittalId: number): ComplianceFile =>
  file(
    { candidateId, jobSubmittalId },
    ['missing', ['Physical Examination', upload]],
    ['missing', ['Facility Handbook', signature]],
    ...completed(done),
  );
