/*
 * Turns the faults collected during a check into one text. Each error is split into a message and
 * stack frames, the frames are traced to the source through the map beside the bundle, and errors
 * that end up with the same text are merged under their pages. The map is read first, so it must
 * exist even if no fault has frames.
 */
import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { relative } from 'node:path';

export interface Fault {
  page: string;
  error: unknown;
}

/**
 * "  at load (main.js:3:14)" gives load, main.js, 3 and 14. Without a function name, the first
 * group is undefined.
 */
const FRAME = /^\s+at (?:(.+?) \()?(.+):(\d+):(\d+)\)?$/;
const LIBRARY = /node_modules/;
const MAX_LOCATIONS = 4;
const MAX_PAGES = 5;

/**
 * Anything can be thrown, even null: `Object` turns that into an empty object, so that reading
 * `stack` doesn't fail.
 */
function describe(error: unknown): { message: string; frames: string[] } {
  if (typeof error === 'string') return { message: error, frames: [] };
  const { stack } = Object(error);
  if (typeof stack !== 'string') return { message: JSON.stringify(error), frames: [] };
  const lines = stack.split('\n');
  const first = lines.findIndex((line) => FRAME.test(line));
  if (first < 0) return { message: stack, frames: [] };
  return { message: lines.slice(0, first).join('\n'), frames: lines.slice(first) };
}

/**
 * Converts a stack trace of the bundle into locations in the source: those in the app's own code,
 * or else those in libraries.
 */
function createLocator(bundle: string, root: string) {
  const map = new SourceMap(JSON.parse(readFileSync(`${bundle}.map`, 'utf8')));
  return (frames: string[]) => {
    const locations = frames.flatMap((frame) => {
      const [, name = '', file, line, column] = FRAME.exec(frame) ?? [];
      if (file !== bundle) return [];
      // Stack traces count from 1 but the map from 0: position 1:500 is looked up as 0, 499.
      const entry = map.findEntry(Number(line) - 1, Number(column) - 1);
      if (!('originalSource' in entry)) return [];
      return `${relative(root, entry.originalSource)}:${entry.originalLine + 1} ${name}`;
    });
    const own = locations.filter((location) => !LIBRARY.test(location));
    return (own.length > 0 ? own : locations).slice(0, MAX_LOCATIONS);
  };
}

/** Describes each fault once, with its location in the source and the pages that it breaks. */
export function formatFaults(faults: readonly Fault[], bundle: string, root: string): string {
  const locationsOf = createLocator(bundle, root);
  const pages = new Map<string, Set<string>>();
  for (const { page, error } of faults) {
    const { message, frames } = describe(error);
    const text = [message, ...locationsOf(frames).map((location) => `    at ${location}`)].join(
      '\n',
    );
    pages.set(text, (pages.get(text) ?? new Set()).add(page));
  }
  return [...pages]
    .map(([text, [...names]]) => {
      // Of 7 pages, five are named, followed by " and 2 more".
      const more = names.length > MAX_PAGES ? ` and ${names.length - MAX_PAGES} more` : '';
      return `${names.slice(0, MAX_PAGES).join(', ')}${more}\n  ${text}`;
    })
    .join('\n\n');
}
