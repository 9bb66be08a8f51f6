/*
 * Opens the kit page at the wanted part, which goes into the address, and hands on the other
 * options for the phone.
 */
import { type Phone, type PhoneOptions, useKestrelvane } from './kestrelvane';

/** Serves the page with all UI components (`web/kit`). */
export function useKitPage() {
  const kit = useKestrelvane({
    folder: 'kit',
    // The button shows that the components have been drawn.
    waitUntilReady: (page) => page.getByRole('button', { name: 'Reverse', exact: true }).waitFor(),
  });
  return {
    local: kit.local,
    open: (part: string, options: PhoneOptions = {}): Promise<Phone> =>
      kit.open({ ...options, path: `kit.html?part=${part}` }),
  };
}
