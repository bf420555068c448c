import type { ResourceRef } from '@angular/core';

/**
 * Loads a list or record anew after a change; what is shown stays until then. A reply that is on its way may be older
 * than the change, and Angular asks for no second one beside it: it is given up first.
 */
export function renew<Value>(reply: ResourceRef<Value>): void {
  if (reply.status() === 'reloading') reply.set(reply.value());
  reply.reload();
}
