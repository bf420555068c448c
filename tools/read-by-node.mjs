// The app's files that the sandbox and the walks import, directly or through one another.
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { dirname, join } from 'node:path';

const isOfApp = (file) => file.startsWith('src/');

/** Paths from the project's folder, with slashes. */
export function filesReadByNode(root) {
  const found = new Set(
    ['sandbox', 'walks'].flatMap((folder) =>
      readdirSync(join(root, folder), { recursive: true })
        .filter((name) => name.endsWith('.ts'))
        .map((name) => join(folder, name)),
    ),
  );
  for (const file of found) {
    const text = readFileSync(join(root, file), 'utf8');
    for (const [, name] of text.matchAll(/ from '((?:@app\/|\.)[^']+)'/g)) {
      const path = name.startsWith('@app/')
        ? name.replace('@app', 'src/app')
        : join(dirname(file), name);
      const target = path.endsWith('.ts') ? path : `${path}.ts`;
      if (existsSync(join(root, target))) found.add(target);
    }
  }
  return [...found].map((file) => file.replaceAll('\\', '/')).filter(isOfApp);
}
