import type { Plugin } from 'vite';

const neededSoon = [
  [/\/startPhone-/, 'modulepreload'],
  // Live prices come through a worker, which browsers can't preload.
  [/\/quotationWorker\./, 'prefetch'],
] as const;

/** Makes the built page load files at once that its first script would only request later. */
export const preloadApp: Plugin = {
  name: 'preload-app',
  transformIndexHtml: {
    order: 'post',
    handler: (_, { bundle = {} }) =>
      neededSoon.flatMap(([name, rel]) =>
        Object.values(bundle)
          .filter(({ fileName }) => name.test(fileName))
          .flatMap((part) => [part.fileName, ...('imports' in part ? part.imports : [])])
          .filter((file) => !isEntry(bundle[file]))
          .map((file) => ({
            tag: 'link',
            attrs: { rel, crossorigin: true, href: `/${file}` },
            injectTo: 'head' as const,
          })),
      ),
  },
};

/** index.html loads the entry script already, so it needs no preload link. */
const isEntry = (part: object | undefined) =>
  part !== undefined && 'isEntry' in part && part.isEntry;
