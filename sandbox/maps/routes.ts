import type { Env, Hono } from 'hono';
import { fileURLToPath } from 'node:url';

/** The map script that the app loads in the maps provider's place. */
export function mapsRoutes<Bindings extends Env>(app: Hono<Bindings>): void {
  let script: Promise<string> | undefined;
  app.get('/maps/api/js', async (context) => {
    script ??= bundle();
    return context.body(await script, 200, { 'Content-Type': 'text/javascript; charset=utf-8' });
  });
}

async function bundle(): Promise<string> {
  // Only few walks show a map, and the bundler takes longer to load than the rest of the platform.
  const { build } = await import('esbuild');
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL('script.ts', import.meta.url))],
    bundle: true,
    minify: true,
    write: false,
    target: 'es2022',
    loader: { '.css': 'text' },
  });
  return outputFiles[0]?.text ?? '';
}
