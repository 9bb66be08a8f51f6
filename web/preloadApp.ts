import type { Plugin } from 'vite';

/** The built page asks for the app at once, not after its first script has run. */
export const preloadApp: Plugin = {
  name: 'preload-app',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle = {} }) {
      const app = Object.values(bundle).find((part) => part.name === 'startPhone');
      const attrs = { rel: 'modulepreload', crossorigin: true, href: `/${app?.fileName}` };
      return app && [{ tag: 'link', attrs, injectTo: 'head' }];
    },
  },
};
