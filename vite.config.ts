import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { importRequired } from './web/vitePlugins/importRequired.ts';
import { preloadApp } from './web/vitePlugins/preloadApp.ts';
import { vectorPictures } from './web/vitePlugins/vectorPictures.ts';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/** Prefers the browser version of a module, such as `share.web.ts`, to its version for phones. */
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.mjs', '.json'];

export default defineConfig({
  plugins: [vectorPictures(here('.')), importRequired, react(), preloadApp],
  define: {
    // React Native Web uses `global` when an animation ends, but browsers only have `globalThis`.
    global: 'globalThis',
    __DEV__: JSON.stringify(process.env.NODE_ENV !== 'production'),
  },
  resolve: {
    extensions,
    alias: [
      { find: /^react-native$/, replacement: here('./web/react-native.ts') },
      {
        find: /^react-native\/Libraries\/Utilities\/codegenNativeComponent$/,
        replacement: here('./web/phone/codegenNativeComponent.ts'),
      },
      { find: /^color$/, replacement: here('./web/phone/navigationColour.ts') },
      // Replaces the base of all scroll views inside React Native Web, too, so that its own lists
      // use it.
      { find: /^\.\/ScrollViewBase$/, replacement: here('./web/phone/ScrollViewBase.tsx') },
      {
        find: /^\.\.\/\.\.\/modules\/useElementLayout$/,
        replacement: here('./web/phone/useElementLayout.ts'),
      },
      {
        find: /^react-native-web\/dist\/cjs\//,
        replacement: 'react-native-web/dist/',
      },
    ],
  },
  optimizeDeps: {
    // Don't bundle `react-native` in advance for the development server: libraries would get a
    // second simulated phone, with a separate back key.
    exclude: ['react-native'],
    rolldownOptions: { resolve: { extensions } },
  },
  build: {
    outDir: 'dist/site',
    // Inlines the app's own pictures below 2 kB. Pictures of libraries stay files, which are never
    // loaded: the app replaces the navigation bars that would show them.
    assetsInlineLimit: (file, content) => !file.includes('/node_modules/') && content.length < 2048,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      output: {
        codeSplitting: {
          // Without these groups, Vite would put code that several pages share into hundreds of
          // tiny files, and each file takes time to load. Each group has the pages and parts that
          // load at the same time. It also contains the imports of its modules, unless a group with
          // a higher priority has them. The entry script and its imports have a separate group,
          // because they load before the app and must not load it with them.
          groups: [
            { name: 'index', test: /\/web\/main\.ts$|\/messages\/addresses\.ts$/, priority: 5 },
            { name: 'startPhone', test: /\/web\/start\/startPhone\.ts$/, priority: 4 },
            { name: 'WatchlistPage', test: /\/watchlist\/WatchlistPage\.tsx$/, priority: 3 },
            { name: 'dataProviders', test: /\/ExchangeDataProvider\.ts$/, priority: 2 },
            { name: 'TradePage', test: /\/(start\/TradePage|ManualPage)\.tsx$/, priority: 1 },
            { name: 'kit', test: /\/src\/kit\/(buttons|feedback|inputs|text|dialogs\/ask)/ },
          ],
        },
      },
    },
    // Turn off Vite's warning about large files: `npm run bench` measures the size of the first
    // script.
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
  },
});
