import { isAndroidBrowser, isIosBrowser } from '../device/browser-kind';
import { environment } from '../settings/environment';
import { StorageKeys } from '../storage/storage-keys';

// What every start needs to know of the agency. A browser asks for it before it has fetched the app itself.
// Nothing of Angular is imported here: it isn't there yet.

const replies = new Map<string, Promise<unknown>>();

/**
 * Asks for the organization, and for its permissions and configuration: at once where the device knows it from an
 * earlier start. Ends once all of them are asked for.
 */
export async function askFirst(): Promise<void> {
  // An installed app lies on the phone, and tells the platform a version that it learns only later.
  if ('Capacitor' in window) return;
  const { baseUrl, baseConst_v1, organizationIdentifier } = environment;
  const organization = ask(`${baseUrl}${encodeURIComponent(organizationIdentifier)}`);
  // Where that fails, the app asks again, and says what went wrong.
  const id = knownOrganization() ?? idOf(await organization.catch(() => undefined));
  if (id === undefined) return;
  void ask(`${baseConst_v1}/insecure/organizations/${id}/permissions`);
  void ask(`${baseUrl}${id}/configurations`);
}

function knownOrganization(): number | undefined {
  try {
    return idOf(JSON.parse(localStorage.getItem(StorageKeys.KEY_ORG) ?? 'null'));
  } catch {
    return undefined;
  }
}

const idOf = (organization: unknown) => (organization as { readonly id?: number } | null)?.id;

/** The reply to a call that was made before the app was there; each serves once. */
export function takeFirstReply(address: string): Promise<unknown> | undefined {
  const [path = ''] = address.split('?');
  const reply = replies.get(path);
  replies.delete(path);
  return reply;
}

function ask(address: string): Promise<unknown> {
  const platform = isIosBrowser ? 'ios' : isAndroidBrowser ? 'android' : 'ionic';
  const query = `platform=${platform}&version=ionic&cacheBuster=${Date.now()}`;
  const reply = fetch(`${address}?${query}`).then((response) => {
    if (!response.ok) throw new Error(`The platform answered ${response.status}.`);
    return response.json() as Promise<unknown>;
  });
  reply.catch(() => undefined);
  replies.set(address, reply);
  return reply;
}
