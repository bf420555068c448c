import { firstValueFrom, type Observable } from 'rxjs';

/** Milliseconds after which a reply that nobody has taken is out of date. */
const FRESH = 5000;

/**
 * For what a page shows first: asked for as soon as the page is made, not only once it is drawn. Who wants it first
 * gets that reply; everybody after that asks anew. What isn't likely to be wanted is asked for only then.
 */
export function askAhead<Reply>(
  ask: () => Observable<Reply> | Promise<Reply>,
  { isLikely = true } = {},
): () => Promise<Reply> {
  const send = () => {
    const asked = ask();
    return 'then' in asked ? asked : firstValueFrom(asked);
  };
  const since = Date.now();
  let ahead = isLikely ? send() : undefined;
  // Whoever waits for it hears of the failure. Who comes later asks anew.
  ahead?.catch(() => (ahead = undefined));
  return () => {
    const reply = ahead && Date.now() - since < FRESH ? ahead : send();
    ahead = undefined;
    return reply;
  };
}
