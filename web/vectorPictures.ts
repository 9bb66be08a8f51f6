import { existsSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';
import type { Plugin } from 'vite';

/**
 * Phones draw PNG pictures and choose the one that suits their screen. A browser would show the
 * coarsest, so it gets the drawing in `art/` that the picture was made from: smaller, and sharp.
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
