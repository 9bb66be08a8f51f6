// npm test -- cycles: fails when folders import each other, directly or through others. Imports of
// types and import() count. Files that lie directly in a checked root may import every folder.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { root } from './lib/run.js';

/** Folders whose direct subfolders must not import each other. */
const checkedRoots = [
  'src',
  ...readdirSync(join(root, 'packages')).map((name) => `packages/${name}/src`),
  'packages/quilmo_trade_ui/src/bots',
].filter((path) => existsSync(join(root, path)));

const sourceFile = /\.tsx?$/;
const testFile = /\.test\.tsx?$|[\\/]__fixtures__[\\/]/;
const relativeImport = /(?:\bfrom|\bimport)\s*\(?\s*'(\.[^']+)'/g;

/** Returns all source files below a folder. Leaves out tests, which may import from anywhere. */
function sourceFilesIn(folder) {
  return readdirSync(folder, { recursive: true })
    .map((name) => join(folder, name))
    .filter((file) => sourceFile.test(file) && !testFile.test(file));
}

/**
 * Returns the subfolder of the checked root that contains a file: `a` for `a/b/c.ts`. Returns
 * `undefined` for a file that lies directly in the root.
 */
function folderOf(checkedRoot, path) {
  const parts = relative(checkedRoot, path).split(sep);
  return parts.length > 1 && parts[0] !== '..' ? parts[0] : undefined;
}

/** Returns the folders that each folder imports, with the first import of each as an example. */
function importsBetweenFolders(checkedRoot) {
  const imports = new Map();
  for (const file of sourceFilesIn(checkedRoot)) {
    const from = folderOf(checkedRoot, file);
    if (!from) continue;
    if (!imports.has(from)) imports.set(from, new Map());
    const importedFolders = imports.get(from);
    for (const [, path] of readFileSync(file, 'utf8').matchAll(relativeImport)) {
      const to = folderOf(checkedRoot, join(dirname(file), path));
      if (!to || to === from || importedFolders.has(to)) continue;
      importedFolders.set(to, `${relative(root, file)} imports ${path}`);
    }
  }
  return imports;
}

/**
 * Returns the folders on the shortest path of imports from one folder to another, or `undefined`
 * when there is none.
 */
function shortestPath(imports, from, to) {
  const paths = [[from]];
  const visited = new Set([from]);
  for (const path of paths) {
    const folder = path.at(-1);
    if (folder === to) return path;
    for (const next of imports.get(folder)?.keys() ?? []) {
      if (visited.has(next)) continue;
      visited.add(next);
      paths.push([...path, next]);
    }
  }
}

/** Returns every cycle as a list of its imports, the shortest cycle first. */
function cyclesIn(imports) {
  const cycles = [];
  for (const [from, importedFolders] of imports) {
    for (const to of importedFolders.keys()) {
      const back = shortestPath(imports, to, from);
      if (!back) continue;
      cycles.push(back.map((folder, index) => imports.get(folder).get(back[index + 1] ?? to)));
    }
  }
  return cycles.sort((a, b) => a.length - b.length);
}

let count = 0;
for (const checkedRoot of checkedRoots) {
  const reported = new Set();
  for (const cycle of cyclesIn(importsBetweenFolders(join(root, checkedRoot)))) {
    // Report each import only once: a single wrong one can close many cycles.
    if (cycle.some((line) => reported.has(line))) continue;
    for (const line of cycle) reported.add(line);
    count += 1;
    console.error(`${checkedRoot}: these folders import each other\n  ${cycle.join('\n  ')}`);
  }
}
if (count > 0) {
  console.error(`\n${count} found. Move what these folders share into a folder below all of them.`);
  process.exit(1);
}
console.log(`No folders import each other in ${checkedRoots.join(', ')}`);
