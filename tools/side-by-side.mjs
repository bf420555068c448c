// Runs npm scripts side by side: `node tools/side-by-side.mjs lint build`. Of those that fail it shows what they
// said, each in one piece, and names them at the end.
import { spawn } from 'node:child_process';

const failed = [];

function run(script) {
  const start = Date.now();
  const child = spawn(`npm run ${script}`, { shell: true });
  const said = [];
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (part) => said.push(part));
  return new Promise((resolve) => {
    child.on('close', (code) => {
      const seconds = Math.round((Date.now() - start) / 1000);
      console.log(`${code === 0 ? '✓' : '✘'} ${script} (${seconds} s)`);
      if (code !== 0) {
        failed.push(script);
        console.log(`\n${Buffer.concat(said)}\n`);
      }
      resolve();
    });
  });
}

const scripts = process.argv.slice(2);
console.log(`Side by side: ${scripts.join(', ')}`);
await Promise.all(scripts.map(run));
if (failed.length > 0) {
  console.error(`Failed, see above: ${failed.join(', ')}`);
  process.exit(1);
}
