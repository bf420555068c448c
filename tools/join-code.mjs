// The build splits the code into a file for every set of screens that share something: dozens of small ones for
// each screen, and more with every area. For the screens in which people arrive they are joined into a few.
import { rmSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { rolldown } from 'rolldown';

/** Bytes that aren't worth a request of their own. */
const LEAST = 5000;

/** Joins the files of a build whose statistics are given. Names those with which the app starts. */
export async function joinCode(folder, { inputs, outputs }) {
  const fileOf = (source) =>
    Object.keys(outputs).find((name) => outputs[name].entryPoint === source);
  const fetchedBy = (source) =>
    inputs[source].imports
      .filter(({ kind }) => kind === 'dynamic-import')
      .map(({ path }) => fileOf(path));
  const importsOf = (name) =>
    outputs[name]?.imports
      .filter(({ kind }) => kind === 'import-statement')
      .map(({ path }) => path) ?? [];
  const main = fileOf('src/main.ts');
  const start = fileOf('src/app/shell/bootstrap.ts');
  const app = new Set([start, ...allBehind(start, importsOf)]);

  // The two tables of screens that are fetched before anybody goes there: where visitors arrive, and a candidate's tabs.
  const arrivals = fetchedBy('src/main.ts').filter((name) => name !== start);
  const tabs = fetchedBy('src/app/shell/tab-screens.ts');
  const screensOf = new Map();
  for (const screen of new Set([...arrivals, ...tabs])) {
    for (const name of [screen, ...allBehind(screen, importsOf)]) {
      if (!app.has(name)) screensOf.set(name, [...(screensOf.get(name) ?? []), screen]);
    }
  }
  // Files that the same screens need become one. Of what several tabs need, all get all: each of them is fetched anyway.
  const users = new Map();
  for (const [name, screens] of screensOf) {
    const visited = screens.filter((screen) => arrivals.includes(screen));
    const isShared = screens.length > 1 && visited.length < screens.length;
    users.set(name, isShared ? [...visited, 'tabs'] : screens);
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
    priority: set === 'tabs' ? 2 : 2 * set.split(',').length - 1,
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
        { name: 'main', tags: ['$initial'], priority: 2 * arrivals.length + 3 },
        { name: 'app', test: (id) => app.has(basename(id)), priority: 2 * arrivals.length + 2 },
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
      (isEntry ? FETCH_AHEAD : READ_WHOLE) +
        fetchWithImports(code, atHand, importsOf) +
        further.map((name) => `import"./${name}";`).join(''),
    );
  }
}

/**
 * Has a browser that knows these words read the whole file while it comes. A phone would else read each function when
 * it is first called, and hear no tap meanwhile.
 */
const READ_WHOLE = '//# allFunctionsCalledOnLoad\n';

/** Asks for files, each once; known to all others. */
const FETCH_AHEAD =
  'const ahead=new Set();globalThis.fetchAhead=(names)=>{for(const name of names.split(" "))if(!ahead.has(name))' +
  "ahead.add(name),document.head.append(Object.assign(document.createElement('link')," +
  "{rel:'modulepreload',href:`chunk-${name}.js`}))};";

/** Lets a file fetch another one together with all that this needs, which a browser learns only once it has read it. */
function fetchWithImports(code, atHand, importsOf) {
  return code.replace(/import\(`\.\/([^`]+)`\)/g, (call, name) => {
    const names = allBehind(name, importsOf)
      .filter((each) => !atHand.includes(each))
      .map((each) => /^chunk-(.+)\.js$/.exec(each)[1]);
    return names.length > 0 ? `(fetchAhead("${names.join(' ')}"),${call})` : call;
  });
}

const importsIn = (output) => (name) =>
  output.find(({ fileName }) => fileName === name)?.imports ?? [];

/** Everything that a file imports, and that its imports import; without the file itself. */
function allBehind(file, importsOf) {
  const found = new Set([file]);
  for (const name of found) for (const next of importsOf(name)) found.add(next);
  return [...found].slice(1);
}
