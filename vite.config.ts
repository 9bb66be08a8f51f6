import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { importRequired } from './web/importRequired.ts';
import { preloadApp } from './web/preloadApp.ts';
import { vectorPictures } from './web/vectorPictures.ts';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/** Browser twins (`share.web.ts`) win over the phone's files. */
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.mjs', '.json'];

export default defineConfig({
  plugins: [vectorPictures(here('.')), importRequired, react(), preloadApp],
  define: {
    // Without it the first finished animation looks for a `global` that browsers lack.
    global: 'globalThis',
    __DEV__: JSON.stringify(process.env.NODE_ENV !== 'production'),
  },
  resolve: {
    extensions,
    alias: [
      { find: /^react-native$/, replacement: here('./web/react-native.ts') },
      {
        find: /^react-native\/Libraries\/Utilities\/codegenNativeComponent$/,
        replacement: here('./web/codegenNativeComponent.ts'),
      },
      { find: /^color$/, replacement: here('./web/navigationColour.ts') },
      // The toolkit's own lists, too, scroll in ours.
      { find: /^\.\/ScrollViewBase$/, replacement: here('./web/phone/ScrollViewBase.tsx') },
      {
        find: /^react-native-web\/dist\/cjs\//,
        replacement: 'react-native-web/dist/',
      },
    ],
  },
  optimizeDeps: {
    // Otherwise the dev server gives libraries a phone of their own, with its own back key.
    exclude: ['react-native'],
    rolldownOptions: { resolve: { extensions } },
  },
  build: {
    outDir: 'dist/site',
    // Inlines the app's own pictures below 2 kB. Libraries' pictures stay files: the app replaces the
    // bars that would show them.
    assetsInlineLimit: (file, content) => !file.includes('/node_modules/') && content.length < 2048,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      output: {
        codeSplitting: {
          // Left alone, what pages share comes in hundreds of tiny files, each with a cost of its own.
          // So all that the first tab's page needs comes in one, and the kit's common parts in another.
          // A group takes what its modules import, unless one of a higher priority has it. The entry
          // has its own, with what the texts import: they come before the app, and must not draw it in.
          groups: [
            { name: 'index', test: /\/web\/main\.ts$|\/messages\/addresses\.ts$/, priority: 3 },
            { name: 'startPhone', test: /\/web\/startPhone\.ts$/, priority: 2 },
            { name: 'WatchlistPage', test: /\/watchlist\/WatchlistPage\.tsx$/, priority: 1 },
            { name: 'kit', test: /\/src\/kit\/(buttons|feedback|inputs|text|dialogs\/ask)/ },
          ],
        },
      },
    },
    // `npm run bench` watches what the first script weighs; a warning at every start helps nobody.
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
  },
});
