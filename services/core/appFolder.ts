import { readFile, stat } from 'node:fs/promises';
import { extname, join, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { file, type Reply } from './reply';

const contentTypes: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.gif': 'image/gif',
  '.ico': 'image/x-icon',
  '.webp': 'image/webp',
  '.mp4': 'video/mp4',
  '.webm': 'video/webm',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
};

const compressors = {
  br: (bytes: Buffer) =>
    promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: (bytes: Buffer) => promisify(gzip)(bytes),
};

const compressible = /text|json|svg|wasm|ttf/;

interface PageRequest {
  readonly path: string;
  readonly acceptEncoding: string;
  readonly securityHeaders: Readonly<Record<string, string>>;
}

function cacheControl(name: string): string {
  // Safari must not keep the page when the user leaves it: if it stops the page in the middle of a
  // write, the next start waits for the storage without end.
  if (name === '/index.html') return 'no-store';
  return name.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache';
}

/**
 * Serves the files of the built app, compressed if `compresses` is true. Compresses each file only
 * once, until it changes.
 */
export function createAppFolder(folder: string, compresses: boolean) {
  const compressed = new Map<string, Promise<Buffer>>();

  return async ({
    path,
    acceptEncoding,
    securityHeaders,
  }: PageRequest): Promise<Reply | undefined> => {
    // Join the name to "/" first: then no ".." leads out of the folder, not even in a request for a
    // whole URL.
    const name =
      path === '/' ? '/index.html' : join('/', decodeURIComponent(path)).replaceAll(sep, '/');
    const location = join(folder, name);
    const found = await stat(location).catch(() => undefined);
    if (!found?.isFile()) return undefined;

    const contentType = contentTypes[extname(location)] ?? 'application/octet-stream';
    const headers: Record<string, string> = {
      ...securityHeaders,
      'Cache-Control': cacheControl(name),
      Vary: 'Accept-Encoding',
    };
    const encoding = (['br', 'gzip'] as const).find((each) => acceptEncoding.includes(each));
    if (!compresses || !encoding || !compressible.test(contentType)) {
      return file(contentType, await readFile(location), headers);
    }
    const key = `${encoding} ${found.mtimeMs} ${location}`;
    const bytes = compressed.get(key) ?? readFile(location).then(compressors[encoding]);
    compressed.set(key, bytes);
    return file(contentType, await bytes, { ...headers, 'Content-Encoding': encoding });
  };
}
