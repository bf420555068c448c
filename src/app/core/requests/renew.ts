import type { ResourceRef } from '@angular/core';

/**
 * Something has changed: what is shown comes anew, and stays until then. What is on its way already may be older than
 * the change, and would leave no room for a second request.
 */
export function renew<Value>(reply: ResourceRef<Value>): void {
  if (reply.status() === 'reloading') reply.set(reply.value());
  reply.reload();
}
