import { serveStatic } from '@hono/node-server/serve-static';
import type { Env, Hono } from 'hono';
import { readFileSync } from 'node:fs';

const pages: Readonly<Record<string, string>> = {
  privacy: 'Privacy Policy',
  terms: 'Terms and Conditions',
  faq: 'Frequently Asked Questions',
  profile: 'Your web profile',
  'winter-bonus': 'Winter bonus',
  eventdetails: 'Carrowmede Nurses Night',
};

/** The agency's own web pages, and the built app for every address that isn't a file. */
export function serveApp<Bindings extends Env>(app: Hono<Bindings>, www: string): void {
  app.get('/pages/:page', (context) => {
    const title = pages[context.req.param('page')];
    return title
      ? context.html(page(title, '<p>A sample page of the agency.</p>'))
      : context.notFound();
  });
  if (!www) return;
  app.use(
    serveStatic({
      root: www,
      onFound: (path, context) => {
        // Names of scripts and styles change with their content.
        const hashed = /-[\w-]{8}\.(js|css)$/.test(path);
        context.header('Cache-Control', hashed ? 'max-age=31536000, immutable' : 'no-cache');
      },
    }),
  );
  app.get('*', (context) => {
    if (context.req.path.includes('.')) return context.notFound();
    return context.html(readFileSync(`${www}/index.html`, 'utf8'));
  });
}

/** A plain page of the platform's own. */
export function page(title: string, content: string): string {
  return `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>body { font: 1rem/1.5 system-ui; max-width: 40rem; margin: 2rem auto; padding: 0 1rem }</style>
<h1>${title}</h1>
${content}
</html>`;
}
