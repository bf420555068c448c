// The production build in www/: of the agency whose settings lie here, or with --sample of that which the walks know.
import { spawnSync } from 'node:child_process';
import { appendFileSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { joinCode } from './join-code.mjs';

const www = 'www';
/** Bytes of code that every start may need. */
const MOST = 680_000;

const { status } = spawnSync('node tools/settings.mjs build && ng build --stats-json', {
  shell: true,
  stdio: 'inherit',
  // Its own way to join files leaves dozens of small ones for each screen.
  env: {
    ...process.env,
    NG_BUILD_OPTIMIZE_CHUNKS: 'false',
    ...(process.argv.includes('--sample') ? { APP_SETTINGS: 'sandbox/settings.json' } : {}),
  },
});
if (status !== 0) process.exit(1);
const statistics = `${www}/browser-stats.json`;
const parts = JSON.parse(readFileSync(statistics, 'utf8'));
rmSync(statistics);
const { main, app } = await joinCode(www, parts);

if (app.size > MOST) {
  console.error(
    `The first download has grown to ${app.size} bytes: what needs it all at the start?`,
  );
  process.exit(1);
}

// The small main file starts the rest, which without these links would be asked for only then. It doesn't wait
// for the page to be read and its styles to come: what it asks for is on its way meanwhile.
const links = app.files.map((name) => `<link rel="modulepreload" href="${name}">`);
const page = readFileSync(`${www}/index.html`, 'utf8')
  .replace(/<link rel="modulepreload"[^>]*>/g, '')
  .replace(/<script src="main-[^>]*><\/script>/, '')
  .replace('</head>', `${links.join('')}</head>`)
  .replace('</body>', `<script src="${main}" type="module" async></script></body>`);
writeFileSync(`${www}/index.html`, page);

// Angular's list knows the packages whose code is shipped. The icons come as drawings.
const icons = readFileSync('node_modules/lucide-static/LICENSE', 'utf8');
appendFileSync(`${www}/3rdpartylicenses.txt`, `Package: lucide-static\n\n${icons}`);
