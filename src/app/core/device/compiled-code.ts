import { isNativeApp } from './device-platform';

/** Milliseconds after which the browser has put the code away. */
const DONE = 2000;

let isKept = false;

/**
 * Some browsers keep compiled code for later starts once a page has run it for the second time. A phone is busy with
 * that for a quarter of a second, and at the second start home would appear only after it. So a hidden frame runs
 * what has been fetched for the second time, while nothing else happens.
 */
export async function keepCompiled(): Promise<void> {
  if (isNativeApp || isKept) return;
  isKept = true;
  const fetched = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  // What the browser had already, it has run before.
  const files = fetched.filter(
    ({ name, transferSize }) => /\/chunk-[^/]+\.js$/.test(name) && transferSize > 0,
  );
  if (files.length === 0) return;

  const frame = document.createElement('iframe');
  frame.hidden = true;
  document.body.append(frame);
  for (const { name } of files) {
    const script = document.createElement('script');
    Object.assign(script, { type: 'module', src: name });
    frame.contentDocument?.head.append(script);
  }
  await new Promise((resolve) => setTimeout(resolve, DONE));
  frame.remove();
}
