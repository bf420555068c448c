/** Whether two records hold the same; none is like no other. */
export function isSame(one: object | undefined, other: object | undefined): boolean {
  return one !== undefined && JSON.stringify(one) === JSON.stringify(other);
}
