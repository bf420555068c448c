import { randomUUID } from 'node:crypto';
import type { TrialAccessDetails } from '../src/app/account/trial-access/trial-access-details.ts';
import type { DeviceShiftPreference } from '../src/app/search/facility-records.ts';
import { type AgencyKind, sampleAgency } from './data/agency.ts';
import { type Candidate, sampleCandidates } from './data/candidates.ts';
import { sampleCompliance } from './data/compliance.ts';
import { facilities } from './data/facilities.ts';
import { sampleJobs } from './data/jobs.ts';
import { openShifts } from './data/open-shifts.ts';
import { sampleShifts } from './data/shifts.ts';
import { sampleTimecards } from './data/timecards.ts';
import { unusualCandidates } from './data/unusual-candidates.ts';

/** What the platform has sent out: texts, mails and pushes, newest last. */
interface Message {
  readonly kind: 'text' | 'mail' | 'push';
  readonly to: string;
  readonly text: string;
}

/** A phone or browser that runs the app, signed in or not. */
interface Device {
  fcmRegistrationId?: string | undefined;
  candidateId?: number | undefined;
  preference?: { searchRequest: string; schedulerJson: string };
  shiftPreference?: DeviceShiftPreference;
  /** Newly matching jobs are announced on it. */
  notify?: boolean;
  badgeCount: number;
}

/** A forgotten password on its way to a new one. */
interface PasswordReset {
  readonly code: string;
  /** Milliseconds. */
  expiresAt: number;
  /** The code has been typed: one new password is accepted. */
  verified: boolean;
}

interface Session {
  readonly candidate: Candidate;
  refreshToken: string | undefined;
  readonly tokenVerifier: string;
  expired: boolean;
}

/** Everything the platform knows. Each server has a world of its own, so that nobody disturbs another. */
export class World {
  /** Where the platform can be reached, for the links that it gives out. */
  url = '';
  readonly agency;
  readonly candidates = [...sampleCandidates(), ...unusualCandidates()];
  readonly facilities = facilities;
  readonly jobs = sampleJobs();
  readonly shifts = [...sampleShifts(), ...openShifts()];
  readonly timecards = sampleTimecards();
  readonly complianceFiles = sampleCompliance();
  readonly devices = new Map<string, Device>();
  readonly outbox: Message[] = [];
  /** The code last sent to a phone number, while it can still be used. */
  readonly verificationCodes = new Map<string, string>();
  /** By candidate id. */
  readonly passwordResets = new Map<string, PasswordReset>();
  /** What visitors left to see the jobs in full, by device id. */
  readonly trialAccess = new Map<string, TrialAccessDetails>();
  /** Documents sent out for signature, by signature id. */
  readonly signatures = new Map<string, { readonly title: string; signed: boolean }>();
  readonly #sessions = new Map<string, Session>();

  constructor(agency: AgencyKind = 'usual') {
    this.agency = sampleAgency(agency);
  }

  candidateNamed(userName: string): Candidate | undefined {
    const wanted = userName.trim().toLowerCase();
    return this.candidates.find((each) => each.active && each.userName.toLowerCase() === wanted);
  }

  device(id: string): Device {
    const device = this.devices.get(id) ?? { badgeCount: 0 };
    this.devices.set(id, device);
    return device;
  }

  /** Forgets a person and everything that belongs to the account. */
  remove(candidate: Candidate): void {
    this.candidates.splice(this.candidates.indexOf(candidate), 1);
    for (const [token, session] of this.#sessions) {
      if (session.candidate === candidate) this.#sessions.delete(token);
    }
  }

  /** Starts a session; its access token is the key. */
  open(candidate: Candidate): { accessToken: string } & Session {
    const session = {
      candidate,
      refreshToken: randomUUID(),
      tokenVerifier: randomUUID(),
      expired: false,
    };
    const accessToken = randomUUID();
    this.#sessions.set(accessToken, session);
    return { accessToken, ...session };
  }

  session(accessToken: string): Session | undefined {
    return this.#sessions.get(accessToken);
  }

  /** Uses up a refresh token and says whose it was; the access token beside it counts as expired. */
  takeRefreshToken(refreshToken: string, tokenVerifier: string): Candidate | undefined {
    const session = [...this.#sessions.values()].find(
      (each) => each.refreshToken === refreshToken && each.tokenVerifier === tokenVerifier,
    );
    if (!session) return undefined;
    session.refreshToken = undefined;
    session.expired = true;
    return session.candidate;
  }

  /** From now on every access token given out so far is refused, but can be refreshed. */
  expireTokens(): void {
    for (const session of this.#sessions.values()) session.expired = true;
  }
}
