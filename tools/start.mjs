// Runs the app beside the sample platform until Ctrl-C, or until whoever started it is gone.
import { execFileSync, spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { sampleCandidates, samplePassword } from '../sandbox/data/candidates.ts';
import { unusualCandidates } from '../sandbox/data/unusual-candidates.ts';

const address = 'http://localhost:4200';
const run = (...args) => spawn(process.execPath, args, { stdio: 'inherit' });

/**
 * Tries the port by listening on it, and settles only after the probe has closed, so the port is
 * free again for the children.
 */
const isFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer().once('error', () => resolve(false));
    probe.listen(port, () => probe.close(() => resolve(true)));
  });
for (const port of [3100, 4200]) {
  if (await isFree(port)) continue;
  console.error(`Port ${port} is taken. End what runs there, then start again.`);
  process.exit(1);
}

// Waits for the settings to be written; if that fails it throws, before any child runs.
execFileSync(process.execPath, ['tools/settings.mjs'], { stdio: 'inherit' });
const children = [
  run('--watch', '--watch-preserve-output', 'sandbox/main.ts'),
  run('node_modules/@angular/cli/bin/ng.js', 'serve', '--port', '4200'),
];

let ended = false;
/**
 * Killing the children brings their exit events back here, so only the first call counts and its
 * code stands.
 */
function end(code = 0) {
  if (ended) return;
  ended = true;
  for (const child of children) child.kill();
  process.exitCode = code;
}
// When one child ends, so does the other. One that a signal killed has the code null, which counts
// as 0.
for (const child of children) child.on('exit', (code) => end(code ?? 0));
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => end());

// npm passes a SIGTERM to its shell only, so the end of the parent has to be noticed here.
const parent = process.ppid;
// Unref'd, so that this timer alone doesn't keep the process alive.
setInterval(() => process.ppid !== parent && end(), 500).unref();

/**
 * A refused connection means not yet, rather than an error.
 */
const ready = () =>
  fetch(address).then(
    (reply) => reply.ok,
    () => false,
  );
while (!ended && !(await ready())) await wait(300);
if (!ended) {
  const logins = [...sampleCandidates(), ...unusualCandidates()].map(
    ({ userName, about }) => `  ${userName.padEnd(26)} ${about}`,
  );
  console.log(`
The app is ready: ${address} (best at phone size, 390 × 844)

Sign in with the password ${samplePassword} as
${logins.join('\n')}
`);
}
