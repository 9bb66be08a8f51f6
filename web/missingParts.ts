declare global {
  interface WindowEventMap {
    /** A part that the app loads on demand could not be loaded. */
    'vite:preloadError': Event & { readonly payload: Error };
  }
}

/** How long the page isn't reloaded again for the same script, which may be blocked for good. */
const MIN_RELOAD_INTERVAL_MS = 60_000;

/** Firefox never requests a script again that it could not load once, until the page is reloaded. */
const IS_FIREFOX = 'mozInnerScreenX' in window;

type TextField = HTMLInputElement | HTMLTextAreaElement;

let lastTypedField: TextField | undefined;

/** Whether a reload would delete what the user has typed. */
const hasTypedText = () => lastTypedField?.isConnected && lastTypedField.value !== '';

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
 * Returns the script that the page can load only after a reload: the first script of a new version,
 * or in Firefox the missing part, whose address is at the end of the error message.
 */
async function findScriptToReloadFor({ message }: Error): Promise<string | undefined> {
  const firstScript = await fetchFirstScript();
  if (!firstScript) return undefined;
  if (firstScript !== firstScriptOf(document)) return firstScript;
  return IS_FIREFOX && !hasTypedText() ? /https?:\S+$/.exec(message)?.[0] : undefined;
}

/**
 * Helps the app when it can't load a part, which it then requests again and again. In Firefox, and
 * when the server has another version by now, that only succeeds after a reload of the page.
 */
export function recoverMissingParts(): void {
  // The window keeps its name during a reload: it is the script that the page was reloaded for.
  const reloadedFor = window.name;
  window.name = '';

  window.addEventListener('vite:preloadError', async ({ payload }) => {
    refetchPreloads();
    const script = await findScriptToReloadFor(payload);
    const wasJustReloaded = script === reloadedFor && performance.now() < MIN_RELOAD_INTERVAL_MS;
    if (!script || wasJustReloaded || !(await isServed(script))) return;
    window.name = script;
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
