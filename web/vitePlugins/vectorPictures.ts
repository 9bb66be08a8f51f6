import { existsSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';
import type { Plugin } from 'vite';

/**
 * Replaces PNG pictures by the drawings in `art/` from which they were made. Phones choose the PNG
 * that suits their screen, but a browser would always show the smallest. A drawing is sharp and
 * takes less data.
 */
export const vectorPictures = (root: string): Plugin => ({
  name: 'vector-pictures',
  enforce: 'pre',
  resolveId(source, importer) {
    if (!importer || !source.startsWith('.') || !source.endsWith('.png')) return null;
    const picture = relative(root, resolve(dirname(importer), source));
    const drawing = join(root, 'art', picture.replace(/png$/, 'svg'));
    return existsSync(drawing) ? drawing : null;
  },
});
