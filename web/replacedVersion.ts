/**
 * How long a page that was reloaded doesn't reload again: while a deployment is under way, a server
 * may mix two versions.
 */
const MIN_RELOAD_INTERVAL_MS = 60_000;

/** The names of all files change with each build, and the first script contains those of the others. */
const firstScriptOf = (page: Document) =>
  page.querySelector('script[type="module"]')?.getAttribute('src');

async function hasServerNewVersion(): Promise<boolean> {
  const response = await fetch(location.pathname, { cache: 'no-store' });
  const served = new DOMParser().parseFromString(await response.text(), 'text/html');
  const servedScript = firstScriptOf(served);
  return response.ok && !!servedScript && servedScript !== firstScriptOf(document);
}

function wasJustReloaded(): boolean {
  const [navigation] = performance.getEntriesByType('navigation');
  const isReload =
    navigation instanceof PerformanceNavigationTiming && navigation.type === 'reload';
  return isReload && performance.now() < MIN_RELOAD_INTERVAL_MS;
}

/**
 * Reloads the page when a part of the app can't be loaded because the server has another version
 * by now. After other failures, such as a lost connection, the part is only requested again.
 */
export function reloadWhenReplaced(): void {
  window.addEventListener('vite:preloadError', async () => {
    if (wasJustReloaded()) return;
    // Without a connection nobody knows whether there is a new version.
    const isReplaced = await hasServerNewVersion().catch(() => false);
    if (isReplaced) location.reload();
  });
}
