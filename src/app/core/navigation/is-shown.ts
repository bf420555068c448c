/** Whether the page or sheet that it stands on is shown: Ionic keeps those that were left, and hides them. */
export const isShown = (element: Element): boolean => element.getClientRects().length > 0;
