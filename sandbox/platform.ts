import { type HttpBindings, serve } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { type Context, Hono } from 'hono';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { accountRoutes, grantTokens } from './account.ts';
import { alertRoutes } from './alerts.ts';
import { assignmentRoutes } from './assignments.ts';
import { complianceRoutes } from './compliance.ts';
import { contactRoutes } from './contact.ts';
import { credentialRoutes } from './credentials.ts';
import { dashboardRoutes } from './dashboard.ts';
import type { Candidate } from './data/candidates.ts';
import { Disturbances } from './disturbances.ts';
import { documentRoutes, serveSigningPages } from './documents.ts';
import { generalInformationRoutes } from './general-information.ts';
import { jobRoutes, jobSearchRoutes } from './jobs.ts';
import { mapsRoutes } from './maps/routes.ts';
import { masterRoutes } from './masters.ts';
import { notificationRoutes } from './notifications.ts';
import { organizationRoutes } from './organization.ts';
import { passwordResetRoutes } from './password-reset.ts';
import { payDetailsRoutes } from './pay-details.ts';
import { payPackageRoutes } from './pay-package.ts';
import { payStatementRoutes } from './pay-statements.ts';
import { perDiemRoutes } from './per-diem.ts';
import { perDiemFacilityRoutes } from './per-diem-facilities.ts';
import { perDiemShiftRoutes } from './per-diem-shifts.ts';
import { preferenceRoutes } from './preferences.ts';
import { profileRoutes } from './profile.ts';
import { profileHubRoutes } from './profile-hub.ts';
import { quickApplyRoutes } from './quick-apply.ts';
import { referenceRoutes } from './references.ts';
import { registrationRoutes } from './registration.ts';
import { understood } from './reply-forms.ts';
import { resumeRoutes } from './resume.ts';
import { scheduleRoutes } from './schedule.ts';
import { type Call, Refusal, type Routes } from './service.ts';
import settings from './settings.json' with { type: 'json' };
import { shiftActionRoutes } from './shift-actions.ts';
import { skillRoutes } from './skills.ts';
import { serveApp } from './static.ts';
import { submittalRoutes } from './submittals.ts';
import { timecardRoutes } from './timecards.ts';
import { World } from './world.ts';

/** Every service that the platform offers below "/api". A new one is added here. */
const services: Routes[] = [
  accountRoutes,
  registrationRoutes,
  passwordResetRoutes,
  organizationRoutes,
  preferenceRoutes,
  masterRoutes,
  jobSearchRoutes,
  jobRoutes,
  submittalRoutes,
  payPackageRoutes,
  payDetailsRoutes,
  perDiemRoutes,
  perDiemShiftRoutes,
  shiftActionRoutes,
  perDiemFacilityRoutes,
  scheduleRoutes,
  profileRoutes,
  profileHubRoutes,
  resumeRoutes,
  generalInformationRoutes,
  credentialRoutes,
  referenceRoutes,
  skillRoutes,
  quickApplyRoutes,
  alertRoutes,
  dashboardRoutes,
  assignmentRoutes,
  notificationRoutes,
  contactRoutes,
  documentRoutes,
  timecardRoutes,
  payStatementRoutes,
  complianceRoutes,
];

/** One request as it came in. */
interface Received {
  readonly method: string;
  readonly path: string;
  readonly body: unknown;
}

type Request = Context<{ Bindings: HttpBindings }>;

/** A running platform: its address, what it knows, what it was asked, and what is to go wrong. */
export class Platform {
  readonly world: World;
  readonly disturb = new Disturbances();
  readonly requests: Received[] = [];
  readonly app = new Hono<{ Bindings: HttpBindings }>();
  #server?: Server;

  constructor(world: World) {
    this.world = world;
    this.#answer('POST /auth/oauth2/token', (context, body) => {
      if (context.req.header('Authorization') !== `Basic ${settings.oauthClient}`) {
        throw new Refusal(401, 'invalid_client', 'This app is not known.');
      }
      return grantTokens(world, body as object);
    });
    for (const [name, route] of services.flatMap((routes) => Object.entries(routes))) {
      this.#answer(name.replace(' ', ' /api'), (context, body) =>
        route(this.#call(context, body) as Call<never>),
      );
    }
    this.app.all('/api/*', () => unknownPath.toResponse());
  }

  get url(): string {
    return this.world.url;
  }

  /** How often the app has sent a request whose "METHOD /path" matches. */
  count(path: RegExp): number {
    return this.requests.filter((each) => path.test(`${each.method} ${each.path}`)).length;
  }

  async listen(port: number): Promise<this> {
    await new Promise<void>((resolve) => {
      const started = ({ port }: AddressInfo) => {
        this.world.url = `http://localhost:${port}`;
        resolve();
      };
      this.#server = serve({ fetch: this.app.fetch, port }, started) as Server;
    });
    return this;
  }

  async close(): Promise<void> {
    this.#server?.closeAllConnections();
    await new Promise((resolve) => this.#server?.close(resolve));
  }

  #answer(name: string, work: (context: Request, body: unknown) => unknown): void {
    const [method = '', path = ''] = name.split(' ');
    this.app.on(method, path, async (context) => {
      const body = await readBody(context).catch(() => undefined);
      // An upload that was cut off: nobody waits for an answer.
      if (!context.env.incoming.complete) return RESPONSE_ALREADY_SENT;
      this.requests.push({ method, path: context.req.path, body });
      if (this.disturb.connectionLost) {
        // The request itself is complete by now: destroying it would leave its caller waiting.
        context.env.incoming.socket.destroy();
        return RESPONSE_ALREADY_SENT;
      }
      try {
        await this.disturb.meet(`${method} ${context.req.path}`);
        checkParameters(context);
        const answer = await work(context, body);
        return toResponse(this.disturb.rewrite(answer, `${method} ${context.req.path}`));
      } catch (error) {
        if (error instanceof Refusal) return error.toResponse();
        console.error(`${method} ${context.req.path}`, error);
        return new Refusal(500, 'server.error', 'Something went wrong.').toResponse();
      }
    });
  }

  #call(context: Request, body: unknown): Call {
    const params = context.req.param() as Call['params'];
    const candidate = isOpen(context) ? undefined : this.#whoAsks(context, params.candidate);
    return {
      world: this.world,
      get candidate() {
        if (!candidate) throw new Error('This path is open to everyone: nobody is signed in.');
        return candidate;
      },
      params,
      query: context.req.query(),
      body: isForm(context) ? body : understood(body),
    };
  }

  #whoAsks(context: Request, owner: string | undefined): Candidate {
    const token = /^Bearer (.+)$/.exec(context.req.header('Authorization') ?? '')?.[1];
    if (!token) throw new Refusal(401, 'server.unauthorized', 'Please sign in.');
    const session = this.world.session(token);
    if (!session) throw new Refusal(401, 'invalid_token', 'Please sign in again.');
    if (session.expired) throw new Refusal(401, 'token_expired', 'The access token has expired.');
    if (owner !== undefined && owner !== String(session.candidate.id)) {
      throw new Refusal(403, 'access.denied', 'This belongs to somebody else.');
    }
    return session.candidate;
  }
}

const unknownPath = new Refusal(404, 'path.not.found', 'The platform has no such call.');

/** Starts a platform; port 0 takes a free one. `www` is the folder of the built app, if it serves one. */
export function startPlatform({ port = 0, world = new World(), www = '' } = {}): Promise<Platform> {
  const platform = new Platform(world);
  serveSigningPages(platform.app, world);
  mapsRoutes(platform.app);
  serveApp(platform.app, www);
  return platform.listen(port);
}

/** Calls that need no token; the per-diem service wants the app's own credential instead. */
function isOpen(context: Request): boolean {
  const { path } = context.req;
  if (!path.includes('/insecure/')) return path.includes('/unsecured/');
  const known = context.req.header('credential') === settings.perDiemCredential;
  if (path.includes('mobile-prn-service') && !known) {
    throw new Refusal(401, 'server.unauthorized', 'This app is not known.');
  }
  return true;
}

/** Every call tells which app asks; only pictures, which the browser fetches by itself, don't. */
function checkParameters(context: Request): void {
  if (context.req.path.includes('/unsecured/')) return;
  for (const name of ['platform', 'version', 'cacheBuster']) {
    if (context.req.query(name) === undefined) {
      throw new Refusal(400, 'parameter.missing', `The parameter ${name} is missing.`);
    }
  }
}

const isForm = ({ req }: Request) => req.header('Content-Type')?.includes('form') ?? false;

async function readBody(context: Request): Promise<unknown> {
  const { req } = context;
  const type = req.header('Content-Type') ?? '';
  if (isForm(context)) return req.parseBody({ all: true });
  const text = await req.text();
  return type.includes('json') && text ? JSON.parse(text) : text;
}

function toResponse(answer: unknown): Response {
  if (answer instanceof Response) return answer;
  return answer === undefined ? new Response(null) : Response.json(answer);
}
