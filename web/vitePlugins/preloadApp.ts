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
    handler: (html, { bundle = {} }) =>
      neededSoon.flatMap(([name, rel]) =>
        Object.values(bundle)
          .filter(({ fileName }) => name.test(fileName))
          .flatMap((part) => [part.fileName, ...('imports' in part ? part.imports : [])])
          // Skip the first script: it starts at once, and Firefox reports its preload as unused.
          .filter((file) => !html.includes(file))
          .map((file) => ({
            tag: 'link',
            attrs: { rel, crossorigin: true, href: `/${file}` },
            injectTo: 'head' as const,
          })),
      ),
  },
};
