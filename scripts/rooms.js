// npm test -- rooms: no two folders of a house import each other, types and import() included.
// Files in a house's root belong to no folder: they join the folders, and don't count.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { root } from './lib/steps.js';

const houses = [
  'src',
  ...readdirSync(join(root, 'packages')).map((name) => `packages/${name}/src`),
  'packages/quilmo_trade_ui/src/bots',
].filter((house) => existsSync(join(root, house)));

const source = /\.tsx?$/;
const proof = /\.test\.tsx?$|\/__fixtures__\//;
const imported = /(?:\bfrom|\bimport)\s*\(?\s*'(\.[^']+)'/g;

/** Every source file below a folder but for tests, which may look into any room. */
function filesBelow(folder) {
  return readdirSync(folder, { recursive: true })
    .map((name) => join(folder, name))
    .filter((file) => source.test(file) && !proof.test(file));
}

/** For `a/b/c.ts` in the house: `a`; for a file in its root: nothing. */
function roomOf(house, path) {
  const parts = relative(house, path).split(sep);
  return parts.length > 1 && parts[0] !== '..' ? parts[0] : undefined;
}

/** Which room imports which, each with the first line that does so. */
function doorsOf(house) {
  const doors = new Map();
  for (const file of filesBelow(house)) {
    const from = roomOf(house, file);
    if (!from) continue;
    for (const [, path] of readFileSync(file, 'utf8').matchAll(imported)) {
      const to = roomOf(house, join(dirname(file), path));
      if (!to || to === from || doors.has(`${from} ${to}`)) continue;
      doors.set(`${from} ${to}`, `${relative(root, file)} imports ${path}`);
    }
  }
  return doors;
}

let pairs = 0;
for (const house of houses) {
  const doors = doorsOf(join(root, house));
  for (const [door, place] of doors) {
    const [from, to] = door.split(' ');
    const back = doors.get(`${to} ${from}`);
    if (from > to || !back) continue;
    pairs += 1;
    console.error(`${house}: ${from} and ${to} import each other\n  ${place}\n  ${back}`);
  }
}
if (pairs > 0) {
  console.error(`\n${pairs} pairs. What both need belongs below them, in a folder of its own.`);
  process.exit(1);
}
console.log(`${houses.length} houses, no two rooms import each other`);
