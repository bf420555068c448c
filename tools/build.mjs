// The production build in www/, with the content policy that its settings allow.
import { execSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';

execSync('node tools/settings.mjs && ng build', { stdio: 'inherit' });

const written = readFileSync('src/generated/build-settings.ts', 'utf8');
const settings = JSON.parse(written.slice(written.indexOf('{'), written.lastIndexOf('}') + 1));
const origin = (address) => (address.startsWith('http') ? new URL(address).origin : '');
const platform = origin(settings.apiHost);
const mapsScript = origin(settings.mapsScriptUrl);
// The provider's script fetches its tiles, fonts and further scripts from hosts beside its own.
const maps = mapsScript.endsWith('.googleapis.com')
  ? 'https://*.googleapis.com https://*.gstatic.com'
  : mapsScript;
const analytics = settings.googleAnalyticsKey ? 'https://www.googletagmanager.com' : '';
const collected = settings.googleAnalyticsKey ? 'https://*.google-analytics.com' : '';

const policy = {
  'default-src': ["'self'"],
  'script-src': ["'self'", maps, analytics],
  // Angular and Ionic add their styles while they run.
  'style-src': ["'self'", "'unsafe-inline'", maps],
  'font-src': ["'self'", 'data:', maps],
  // Tutorials and campaigns show pictures from wherever the agency keeps them.
  'img-src': ["'self'", 'data:', 'blob:', 'https:'],
  'connect-src': ["'self'", platform, maps, analytics, collected],
  'worker-src': ["'self'", 'blob:'],
  'object-src': ["'none'"],
  'base-uri': ["'self'"],
};
const content = Object.entries(policy)
  .map(([name, sources]) => `${name} ${sources.filter(Boolean).join(' ')}`)
  .join('; ');

const page = readFileSync('www/index.html', 'utf8');
const policyTag = `<meta http-equiv="Content-Security-Policy" content="${content}">`;
writeFileSync('www/index.html', page.replace(/<meta charset[^>]*>/, `$&${policyTag}`));
