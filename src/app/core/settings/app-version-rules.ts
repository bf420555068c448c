/** Whether an installed version is older than the newest one. Only major and minor number count. */
export function isOlder(installed: string, newest: string | number | undefined): boolean {
  const [major, minor] = numbers(installed);
  const [newestMajor, newestMinor] = numbers(String(newest ?? ''));
  return major < newestMajor || (major === newestMajor && minor < newestMinor);
}

/** "3.10.2" is 3 and 10: later than 3.9. */
function numbers(version: string): [number, number] {
  const [, major, minor] = /^\s*(\d+)(?:\.(\d+))?/.exec(version) ?? [];
  return [Number(major ?? 0), Number(minor ?? 0)];
}
