import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { beforeAll } from 'vitest';
import { type Phone, type PhoneOptions, useKestrelvane } from './kestrelvane';

const root = fileURLToPath(new URL('..', import.meta.url));

/** The page with all parts of the kit (`web/kit`), which the product's own build leaves out. */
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
    stands: (page) => page.getByText('Reverse').waitFor(),
  });
  return {
    local: kit.local,
    open: (part: string, options: PhoneOptions = {}): Promise<Phone> =>
      kit.open({ ...options, address: `kit.html?part=${part}` }),
  };
}
