import type { Plugin } from 'vite';

const neededSoon = [
  [/\/startPhone-/, 'modulepreload'],
  // Live prices come through a worker, for which browsers know no preloading.
  [/\/quotationWorker\./, 'prefetch'],
] as const;

/** The built page asks at once for files that its first script would ask for only later. */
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

/** The page names its first script itself. */
const isEntry = (part: object | undefined) =>
  part !== undefined && 'isEntry' in part && part.isEntry;
