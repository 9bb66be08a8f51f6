import type { Plugin } from 'vite';

const neededSoon = [
  [/\/startPhone-/, 'modulepreload'],
  // Live prices come through a worker, which browsers can't preload, only prefetch.
  [/\/quotationWorker\./, 'prefetch'],
] as const;

/** Makes the built page load files at once that its first script would request only later. */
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

/** Whether a file is the entry script, which needs no preload link: index.html loads it already. */
const isEntry = (part: object | undefined) =>
  part !== undefined && 'isEntry' in part && part.isEntry;
