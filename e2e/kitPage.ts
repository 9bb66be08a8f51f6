import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { beforeAll } from 'vitest';
import { type Phone, type PhoneOptions, useKestrelvane } from './kestrelvane';

const root = fileURLToPath(new URL('..', import.meta.url));

/** Serves the page with all UI components (`web/kit`), which isn't part of the app's build. */
export function useKitPage() {
  beforeAll(() =>
    build({
      root,
      logLevel: 'error',
      mode: 'production',
      build: {
        outDir: '.cache/kit',
        emptyOutDir: true,
        rolldownOptions: { input: `${root}/kit.html` },
      },
    }),
  );
  const kit = useKestrelvane({
    folder: '../.cache/kit',
    waitUntilReady: (page) => page.getByText('Reverse').waitFor(),
  });
  return {
    local: kit.local,
    open: (part: string, options: PhoneOptions = {}): Promise<Phone> =>
      kit.open({ ...options, path: `kit.html?part=${part}` }),
  };
}
