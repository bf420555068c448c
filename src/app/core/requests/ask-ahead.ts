import { type Observable, firstValueFrom } from 'rxjs';

/**
 * For what a page shows first: asked for as soon as the page is made, not only once it is drawn. Who wants it first
 * gets that reply; everybody after that asks anew.
 */
export function askAhead<Reply>(
  ask: () => Observable<Reply> | Promise<Reply>,
): () => Promise<Reply> {
  const send = () => {
    const asked = ask();
    return 'then' in asked ? asked : firstValueFrom(asked);
  };
  let ahead: Promise<Reply> | undefined = send();
  // Whoever takes it hears of the failure.
  ahead.catch(() => undefined);
  return () => {
    const reply = ahead ?? send();
    ahead = undefined;
    return reply;
  };
}
