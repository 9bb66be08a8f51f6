declare global {
  interface WindowEventMap {
    /** A part that the app loads on demand could not be loaded. */
    'vite:preloadError': Event & { readonly payload: Error };
  }
}

/**
 * How long the page isn't reloaded again: during an update, the operator's servers may send two
 * versions in turns.
 */
const MIN_RELOAD_INTERVAL_MS = 60_000;

/** Firefox never requests a script again that it could not load once, until the page is reloaded. */
const IS_FIREFOX = 'mozInnerScreenX' in window;

type TextField = HTMLInputElement | HTMLTextAreaElement;

let lastTypedField: TextField | undefined;

/** Whether a reload would delete what the user has typed. */
const hasTypedText = () => lastTypedField?.isConnected && lastTypedField.value !== '';

/**
 * Its name changes with each build: it contains the names of all other scripts. Extensions may add
 * scripts before it, with the address of another site.
 */
const firstScriptOf = (page: Document) =>
  page.querySelector('script[type="module"][src^="/"]')?.getAttribute('src');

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

/** Whether the server has this script. Some servers send the page in place of a missing one. */
async function isServed(script: string): Promise<boolean> {
  try {
    const { ok, headers } = await fetch(script, { cache: 'reload' });
    return ok && /javascript/.test(headers.get('Content-Type') ?? '');
  } catch {
    return false;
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

/**
 * Whether a reload lets the page load the missing part: because the server has a new version, or
 * because Firefox has given the part up. The part's address is at the end of Firefox' message.
 */
async function isReloadUseful({ message }: Error): Promise<boolean> {
  const firstScript = await fetchFirstScript();
  if (!firstScript) return false;
  if (firstScript !== firstScriptOf(document)) return isServed(firstScript);
  const [part] = (IS_FIREFOX && /https?:\S+$/.exec(message)) || [];
  return part !== undefined && (await isServed(part)) && !hasTypedText();
}

/**
 * Helps the app when it can't load a part, which it then requests again and again. In Firefox, and
 * when the server has another version by now, that only succeeds after a reload of the page.
 */
export function recoverMissingParts(): void {
  // The window keeps its name during a reload, also during one by public/first-paint.js.
  const wasReloaded = window.name !== '';
  window.name = '';

  window.addEventListener('vite:preloadError', async ({ payload }) => {
    refetchPreloads();
    if (wasReloaded && performance.now() < MIN_RELOAD_INTERVAL_MS) return;
    if (!(await isReloadUseful(payload))) return;
    window.name = 'reloaded';
    location.reload();
  });
  window.addEventListener(
    'input',
    ({ target }) => {
      if (target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) {
        lastTypedField = target;
      }
    },
    true,
  );
}
