import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';
import { tableName } from './knownTexts.js';
import { root } from './run.js';

/** Adds the remote control with which `check-language.js` opens the app's pages. */
const addRemoteControl = {
  name: 'add-remote-control',
  enforce: 'pre',
  transform: (code, id) =>
    /\/web\/(start\/startPhone|kit\/startKit)\.tsx?$/.test(id)
      ? `${code}\nimport '/phone/remoteControl';`
      : undefined,
};

/**
 * Adds a language that the app itself doesn't offer: some are only for apps that embed the trading
 * screens.
 */
const addLanguage = (locale) => ({
  name: 'add-language',
  enforce: 'pre',
  transform: (code, id) =>
    id.endsWith('/src/messages/translations.web.ts')
      ? `${code}
loaders[${JSON.stringify(locale)}] = () =>
  loadTables({ default: {} }, import('@kestrelvane/quilmo_trade_ui/src/messages/${tableName(locale)}'));`
      : undefined,
});

/** Builds the app and the page with all UI components, `kit.html`, for the check of a language. */
export function buildPages(locale, outDir) {
  const isOffered = existsSync(join(root, `src/messages/${tableName(locale)}.ts`));
  return build({
    root,
    logLevel: 'error',
    mode: 'services',
    plugins: isOffered ? [addRemoteControl] : [addRemoteControl, addLanguage(locale)],
    build: {
      outDir,
      emptyOutDir: true,
      rolldownOptions: { input: [join(root, 'index.html'), join(root, 'kit.html')] },
    },
  });
}
