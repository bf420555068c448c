import { Refusal } from './service.ts';

interface PlannedRefusal {
  readonly path: RegExp;
  readonly refusal: Refusal;
}

/** What goes wrong between the app and the platform, on request of a walk. */
export class Disturbances {
  /** Every call answers 503 while this is on. */
  maintenance = false;
  /** Every call is cut off without an answer while this is on. */
  connectionLost = false;
  /** Calls whose "METHOD /path" matches are never answered. */
  silent: RegExp | undefined;
  /** Milliseconds that every answer takes longer. */
  delay = 0;
  /** Takes the place of an answer, by what it answers: "METHOD /path". */
  rewrite: (answer: unknown, methodAndPath: string) => unknown = (answer) => answer;
  readonly #planned: PlannedRefusal[] = [];

  /** Refuses the next call whose "METHOD /path" matches. */
  refuseNext(path: RegExp, status: number, errorCode = 'error', errorMessage = 'Refused.'): void {
    this.#planned.push({ path, refusal: new Refusal(status, errorCode, errorMessage) });
  }

  /** Lets a call wait, or fails it; where nothing is planned, nothing happens. */
  async meet(methodAndPath: string): Promise<void> {
    if (this.delay > 0) await new Promise((resolve) => setTimeout(resolve, this.delay));
    if (this.silent?.test(methodAndPath)) await new Promise(() => undefined);
    if (this.maintenance) throw new Refusal(503, 'maintenance', 'We are back shortly.');
    const index = this.#planned.findIndex(({ path }) => path.test(methodAndPath));
    const [planned] = index < 0 ? [] : this.#planned.splice(index, 1);
    if (planned) throw planned.refusal;
  }
}
