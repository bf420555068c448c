import type { PreferredClientCompliance } from '@app/search/facility-records';
import type { AssignmentCompliance } from '../compliance-list';
import { toCard } from '../compliance-rules';
import {
  contractStatus,
  facilityStatus,
  groupByClient,
  groupGeneralCompliance,
  ofCandidate,
  withFacilities,
} from './landing-rules';

const row = (clientName: string, profession: string, specialty: string | null, more = {}) =>
  ({
    candidateClientId: clientName.length,
    clientName,
    profession,
    specialty,
    ...more,
  }) as PreferredClientCompliance;

it('groups facilities by name, and in each the specialties by profession', () => {
  const groups = groupByClient([
    row('Point Corliss', 'RN', 'Telemetry'),
    row('Cedar', 'RN', 'ICU'),
    row('Point Corliss', 'LPN', 'ICU'),
    row('Point Corliss', 'RN', null),
    row('Point Corliss', 'RN', 'ICU'),
  ]);
  expect(
    groups.map(({ clientName, credentials }) => [
      clientName,
      ...credentials.map(({ profession, specialty }) => `${profession} ${specialty}`),
    ]),
  ).toEqual([
    ['Cedar', 'RN ICU'],
    ['Point Corliss', 'LPN ICU', 'RN null', 'RN ICU', 'RN Telemetry'],
  ]);
});

it.each([
  [{ compliancePercentage: 100, declinedCompliance: true }, 'Completed'],
  [{ compliancePercentage: 99 }, 'Missing'],
  [{ compliancePercentage: 80, declinedCompliance: true }, 'Declined'],
])('a contract with %o is %s', (contract, text) => {
  expect(contractStatus(contract as AssignmentCompliance).text).toBe(text);
});

it('a facility for which nothing is missing waits for the review', () => {
  expect(facilityStatus(row('Cedar', 'RN', 'ICU', { percentCompliance: 80 })).text).toBe(
    'In Review',
  );
});

it('general documents are handed in for the candidate, not for a facility; tasks are left out', () => {
  const ids = { candidateClientSpecialtyCredId: 4, candidateCredentialId: 5, section: 2 };
  const file = ofCandidate({
    missing: [
      { label: 'Training', section: 1 },
      { label: 'License', ...ids },
    ],
    completed: [{ label: 'MMR' }],
    pendingReview: [{ label: 'Exam' }],
    expiredExpiring: [{ label: 'BLS', ...ids }],
  });
  const cards = groupGeneralCompliance(file);
  expect(cards.map(({ item, kind }) => `${item.label} ${kind}`)).toEqual([
    ...['BLS expired', 'License open', 'Exam review', 'MMR completed'],
  ]);
  expect(cards[1]?.item).toMatchObject({
    candidateClientSpecialtyCredId: null,
    candidateCredentialId: 5,
  });
});

it('names the facility of a document that several ask for', () => {
  const card = (label: string, jobSubmittalId?: number) =>
    toCard({ label, jobSubmittalId: jobSubmittalId ?? null }, 'expired');
  const contracts = [{ jobSubmittalId: 1, clientName: 'Cedar' }] as AssignmentCompliance[];
  const ended = 2;
  const bls = [card('BLS', 1), card('BLS'), card('BLS', ended)];
  const cards = [...bls, card('MMR', 1), card('TB'), card('TB')];
  expect(withFacilities(cards, contracts).map(({ facility }) => facility)).toEqual([
    'Cedar',
    'Per Diem',
    undefined,
    undefined,
    undefined,
    undefined,
  ]);
});
