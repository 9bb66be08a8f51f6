/**
 * How long a page that was reloaded doesn't reload again: while a deployment is under way, a server
 * may mix two versions.
 */
const MIN_RELOAD_INTERVAL_MS = 60_000;

/** Firefox never requests a script again that it could not load once, until the page is reloaded. */
const IS_FIREFOX = 'mozInnerScreenX' in window;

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

/**
 * Safari remembers each preload link that failed, and answers later requests for the same script
 * with the failure. It forgets that when the page fetches the script itself.
 */
function refetchPreloads(): void {
  for (const { href } of document.querySelectorAll<HTMLLinkElement>('link[rel="modulepreload"]')) {
    fetch(href).catch(() => {});
  }
}

async function handleMissingPart(): Promise<void> {
  refetchPreloads();
  if (wasJustReloaded()) return;
  const served = await fetchFirstScript();
  if (!served) return;
  const isReplaced = served !== firstScriptOf(document);
  if (isReplaced || (IS_FIREFOX && !hasTypedText())) location.reload();
}

/**
 * Helps the app when it can't load a part, which it then requests again and again. In Firefox, and
 * when the server has another version by now, that only succeeds after a reload of the page.
 */
export function recoverMissingParts(): void {
  window.addEventListener('vite:preloadError', handleMissingPart);
  window.addEventListener(
    'input',
    ({ target }) => {
      if (target instanceof HTMLInputElement) lastTypedField = target;
    },
    true,
  );
}
