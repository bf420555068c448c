// Writes the page that holds the app, with the content policy that the settings allow: one for `npm start` and
// the built app, so that what it refuses shows at once.
import { readFileSync } from 'node:fs';

const origin = (address) => (address.startsWith('http') ? new URL(address).origin : '');

function contentPolicy(settings) {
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
    // Documents are read and shown from memory.
    'connect-src': [
      "'self'",
      'blob:',
      'data:',
      origin(settings.apiHost),
      maps,
      analytics,
      collected,
    ],
    'frame-src': ["'self'", 'blob:'],
    'worker-src': ["'self'", 'blob:'],
    'object-src': ["'none'"],
    'base-uri': ["'self'"],
    'form-action': ["'self'"],
  };
  return Object.entries(policy)
    .map(([name, sources]) => `${name} ${sources.filter(Boolean).join(' ')}`)
    .join('; ');
}

export function createPage(settings, { agencyName }) {
  const policy = `<meta http-equiv="Content-Security-Policy" content="${contentPolicy(settings)}" />`;
  return readFileSync('src/index.html', 'utf8')
    .replace(/<meta charset[^>]*>/, `$&\n    ${policy}`)
    .replace('AGENCY', () => agencyName);
}
