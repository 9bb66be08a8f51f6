/**
 * How long a page that was reloaded doesn't reload again: while a deployment is under way, a server
 * may mix two versions.
 */
const MIN_RELOAD_INTERVAL_MS = 60_000;

/**
 * Whether the browser never requests a script again that it could not load once. Only Chromium
 * does, and only Chromium has `userAgentData`.
 */
const REMEMBERS_FAILURES = !('userAgentData' in navigator);

let lastTypedField: HTMLInputElement | undefined;

/** Whether a reload would delete what the user has typed. */
const hasTypedText = () => lastTypedField?.isConnected && lastTypedField.value !== '';

function wasJustReloaded(): boolean {
  const [navigation] = performance.getEntriesByType('navigation');
  const isReload =
    navigation instanceof PerformanceNavigationTiming && navigation.type === 'reload';
  return isReload && performance.now() < MIN_RELOAD_INTERVAL_MS;
}

/** Its name changes with each build: it contains the names of all other scripts. */
const firstScriptOf = (page: Document) =>
  page.querySelector('script[type="module"]')?.getAttribute('src');

/** Returns the first script of the page that the server has now; undefined without a connection. */
async function fetchFirstScript(): Promise<string | null | undefined> {
  try {
    const response = await fetch(location.pathname, { cache: 'no-store' });
    if (!response.ok) return undefined;
    return firstScriptOf(new DOMParser().parseFromString(await response.text(), 'text/html'));
  } catch {
    return undefined;
  }
}

async function reloadIfItHelps(): Promise<void> {
  if (wasJustReloaded()) return;
  const served = await fetchFirstScript();
  if (!served) return;
  const isReplaced = served !== firstScriptOf(document);
  if (isReplaced || (REMEMBERS_FAILURES && !hasTypedText())) location.reload();
}

/**
 * The app requests a part that it could not load again and again. That helps after a lost
 * connection, but not if the server has another version by now: then this reloads the page.
 */
export function reloadForMissingParts(): void {
  window.addEventListener('vite:preloadError', reloadIfItHelps);
  window.addEventListener(
    'input',
    ({ target }) => {
      if (target instanceof HTMLInputElement) lastTypedField = target;
    },
    true,
  );
}
