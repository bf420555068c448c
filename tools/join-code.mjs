// The build splits the code into a file for every set of screens that share something: dozens of small ones for
// each screen, and more with every area. For the screens in which people arrive they are joined into a few.
import { rmSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { rolldown } from 'rolldown';

/** Bytes that aren't worth a request of their own. */
const LEAST = 5000;

/** Joins the files of a build whose statistics are given. Names those with which the app starts. */
export async function joinCode(folder, outputs) {
  const fileOf = (source) =>
    Object.keys(outputs).find((name) => outputs[name].entryPoint === source);
  const importsOf = (name, kind = 'import-statement') =>
    outputs[name]?.imports.filter((each) => each.kind === kind).map(({ path }) => path) ?? [];
  const main = fileOf('src/main.ts');
  const start = fileOf('src/app/shell/bootstrap.ts');
  const app = new Set([start, ...allBehind(start, importsOf)]);

  // What the main file fetches besides is the first screens. Files that the same ones of them need become one.
  const screens = [...new Set(importsOf(main, 'dynamic-import'))].filter((name) => name !== start);
  const users = new Map();
  for (const screen of screens) {
    for (const name of allBehind(screen, importsOf)) {
      if (!app.has(name)) users.set(name, [...(users.get(name) ?? []), screen]);
    }
  }
  const sets = [...new Set([...users.values()].map(String))];
  for (const set of sets) {
    const names = [...users.keys()].filter((name) => String(users.get(name)) === set);
    const size = names.reduce((sum, name) => sum + outputs[name].bytes, 0);
    if (size < LEAST) for (const name of names) app.add(name);
  }
  // The larger a set, the sooner: what its files import is needed by all of its screens, too.
  const shared = sets.map((set) => ({
    name: 'shared',
    test: (id) => String(users.get(basename(id))) === set,
    priority: set.split(',').length,
  }));

  const bundle = await rolldown({
    input: `${folder}/${main}`,
    preserveEntrySignatures: 'allow-extension',
  });
  const { output } = await bundle.generate({
    minify: { mangle: false, compress: false },
    entryFileNames: 'main-[hash].js',
    chunkFileNames: 'chunk-[hash].js',
    codeSplitting: {
      groups: [
        { name: 'main', tags: ['$initial'], priority: screens.length + 2 },
        { name: 'app', test: (id) => app.has(basename(id)), priority: screens.length + 1 },
        ...shared,
      ],
    },
  });
  await bundle.close();
  replaceFiles(folder, outputs, output);

  const first = output.find(({ name }) => name === 'app');
  const entry = output.find(({ isEntry }) => isEntry).fileName;
  const files = [first.fileName, ...allBehind(first.fileName, importsIn(output))];
  return {
    main: entry,
    app: { size: first.code.length, files: files.filter((name) => name !== entry) },
  };
}

function replaceFiles(folder, outputs, output) {
  const joined = output.flatMap(({ moduleIds }) => moduleIds.map((id) => basename(id)));
  for (const name of joined) if (outputs[name]) rmSync(`${folder}/${name}`);
  const importsOf = importsIn(output);
  const start = output.find(({ name }) => name === 'app').fileName;
  const atHand = [start, ...allBehind(start, importsOf)];
  for (const { code, fileName, imports, isEntry } of output) {
    // Named in the file itself, what lies behind its imports is fetched together with them.
    const further = allBehind(fileName, importsOf).filter((name) => !imports.includes(name));
    writeFileSync(
      `${folder}/${fileName}`,
      (isEntry ? fetchWithImports(code, atHand, importsOf) : code) +
        further.map((name) => `import"./${name}";`).join(''),
    );
  }
}

/** Lets a file fetch another one together with all that this needs, which a browser learns only once it has read it. */
function fetchWithImports(code, atHand, importsOf) {
  const fetch =
    'const fetchAhead=(names)=>{for(const href of names)' +
    "document.head.append(Object.assign(document.createElement('link'),{rel:'modulepreload',href}))};";
  return (
    fetch +
    code.replace(/import\(`\.\/([^`]+)`\)/g, (call, name) => {
      const names = allBehind(name, importsOf).filter((each) => !atHand.includes(each));
      return names.length > 0 ? `(fetchAhead(${JSON.stringify(names)}),${call})` : call;
    })
  );
}

const importsIn = (output) => (name) =>
  output.find(({ fileName }) => fileName === name)?.imports ?? [];

/** Everything that a file imports, and that its imports import; without the file itself. */
function allBehind(file, importsOf) {
  const found = new Set([file]);
  for (const name of found) for (const next of importsOf(name)) found.add(next);
  return [...found].slice(1);
}
