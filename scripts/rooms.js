// npm test -- rooms: no folders of a house import each other, neither two nor several in a ring.
// Types and import() count.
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

/** For each room the rooms that it imports, each with the first line that does so. */
function doorsOf(house) {
  const doors = new Map();
  for (const file of filesBelow(house)) {
    const from = roomOf(house, file);
    if (!from) continue;
    if (!doors.has(from)) doors.set(from, new Map());
    const lines = doors.get(from);
    for (const [, path] of readFileSync(file, 'utf8').matchAll(imported)) {
      const to = roomOf(house, join(dirname(file), path));
      if (!to || to === from || lines.has(to)) continue;
      lines.set(to, `${relative(root, file)} imports ${path}`);
    }
  }
  return doors;
}

/** The shortest way from one room to another, with every room on it; nothing if there is none. */
function wayBetween(doors, from, to) {
  const ways = [[from]];
  const seen = new Set([from]);
  for (const way of ways) {
    const here = way.at(-1);
    if (here === to) return way;
    for (const next of doors.get(here)?.keys() ?? []) {
      if (seen.has(next)) continue;
      seen.add(next);
      ways.push([...way, next]);
    }
  }
}

/** Every ring of rooms, the shortest first, as the lines that close it. */
function ringsOf(doors) {
  const rings = [];
  for (const [from, lines] of doors) {
    for (const to of lines.keys()) {
      const back = wayBetween(doors, to, from);
      if (back) rings.push(back.map((room, at) => doors.get(room).get(back[at + 1] ?? to)));
    }
  }
  return rings.sort((one, other) => one.length - other.length);
}

let found = 0;
for (const house of houses) {
  const told = new Set();
  for (const ring of ringsOf(doorsOf(join(root, house)))) {
    // One wrong import can close many rings.
    if (ring.some((line) => told.has(line))) continue;
    for (const line of ring) told.add(line);
    found += 1;
    console.error(`${house}: these import each other\n  ${ring.join('\n  ')}`);
  }
}
if (found > 0) {
  console.error(
    `\n${found} found. What all of them need belongs below them, in a folder of its own.`,
  );
  process.exit(1);
}
console.log(`${houses.length} houses, no rooms import each other`);
