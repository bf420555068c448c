import type { Candidate } from './data/candidates.ts';
import type { World } from './world.ts';

/** What a route is given: who asks, and what for. */
export interface Call<Body = unknown> {
  readonly world: World;
  /** The signed-in candidate. On paths that are open to everyone there is none, and reading it fails. */
  readonly candidate: Candidate;
  /** The parts of the path that begin with a colon. */
  readonly params: Readonly<Record<string, string | undefined>>;
  readonly query: Readonly<Record<string, string | undefined>>;
  readonly body: Body;
}

/** Answers a record (sent as JSON), nothing (an empty reply) or a finished response such as a file. */
export type Route = (call: Call<never>) => unknown;

/** The calls of one service, by method and path below "/api": `'GET /user-service/v1/…/:id'`. */
export type Routes = Readonly<Record<string, Route>>;

/** What the platform says where nobody reads its reply. */
export const done = (): Response => new Response('Success');

/** A change whose reply says nothing that is read is confirmed in words, and not in JSON. */
export const inWords = (routes: Routes): Routes =>
  Object.fromEntries(
    Object.entries(routes).map(([address, route]) => [
      address,
      async (call: Call<never>) => {
        const answer = await route(call);
        const isSilent = answer === undefined && !address.startsWith('GET ');
        return isSilent ? done() : answer;
      },
    ]),
  );

/** An error reply in the platform's own form. */
export class Refusal extends Error {
  readonly status: number;
  readonly errorCode: string;

  constructor(status: number, errorCode: string, errorMessage: string) {
    super(errorMessage);
    this.status = status;
    this.errorCode = errorCode;
  }

  toResponse(): Response {
    const body = { errorCode: this.errorCode, errorMessage: this.message };
    return Response.json(body, { status: this.status });
  }
}

/** The record, or "not found" where there is none. */
export function found<Item>(item: Item | undefined, what: string): Item {
  if (item === undefined) throw new Refusal(404, 'not.found', `There is no such ${what}.`);
  return item;
}

/** Refuses a request in which one of the fields is missing or empty. */
export function require<Body extends object>(body: Body, ...fields: (keyof Body & string)[]): void {
  const missing = fields.filter((name) => [undefined, null, ''].includes(body[name] as null));
  if (missing.length > 0) {
    throw new Refusal(400, 'field.required', `Missing: ${missing.join(', ')}.`);
  }
}

const ways = [() => Response.json(null), () => new Response(null), () => Response.json({})];
let answers = 0;

/** Where a single record is asked for and none is stored, the platform says so now in this way, now in that. */
export function nothing(): Response {
  answers += 1;
  return (ways[answers % ways.length] ?? done)();
}

/** A list, or nothing where it would be empty. */
export const listOrNothing = (rows: readonly unknown[]): unknown =>
  rows.length > 0 ? rows : nothing();

/** A file under its name, as the platform sends documents. */
export function file(content: BodyInit, name: string, type: string): Response {
  return new Response(content, {
    headers: { 'Content-Type': type, 'Content-Disposition': `attachment; filename="${name}"` },
  });
}
