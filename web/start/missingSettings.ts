import { loadWithRetry } from '@kestrelvane/ui_base/src/loadWithRetry';

const ADDRESS = '/host-config.js';

/**
 * Loads the settings of the page's server if the page could not. The app needs them from its start on:
 * without them, it would ask its built-in servers. It starts without them only if the server has none.
 */
export async function loadMissingSettings(): Promise<void> {
  if (globalThis.kestrelvaneHost) return;
  await loadWithRetry(async () => {
    const { ok, status, headers } = await fetch(ADDRESS);
    if (status >= 500) throw new Error(`The server answers ${status}`);
    // Some servers send the page in place of a missing file.
    const hasSettings = ok && /javascript/.test(headers.get('Content-Type') ?? '');
    // The address must be new: some browsers never import one again that has failed.
    if (hasSettings) await import(/* @vite-ignore */ `${ADDRESS}?${Date.now()}`);
  });
}
