import { isFailureInAdvance, isScreenFailure } from '@kestrelvane/ui_base/src/loadWithRetry';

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

/** How long to wait for the server's page: a dead connection may never report an error. */
const TIMEOUT_MS = 10_000;

const typedFields = new WeakSet<EventTarget>();

/** Whether a reload would delete what the user has typed. */
const hasTypedText = () =>
  Array.from(
    document.querySelectorAll<HTMLInputElement>('input:not([type="checkbox"]), textarea'),
  ).some((field) => typedFields.has(field) && field.value);

/** Whether the user sees a spinner. Hidden tabs have no size, and hidden pages are `aria-hidden`. */
const isWaiting = () =>
  Array.from(document.querySelectorAll('[role="progressbar"]')).some(
    (spinner) => spinner.getClientRects().length > 0 && !spinner.closest('[aria-hidden="true"]'),
  );

/**
 * What the user must see to its end, or they would be in doubt about an order: the progress overlay
 * of a request, a question, and the toast with the result.
 */
const UNINTERRUPTED = '.phone-layer-progress, [role="alertdialog"], [role="alert"]';

/**
 * Its name changes with each build: it contains the names of all other scripts. Extensions may add
 * scripts before it, with the address of another site.
 */
const firstScriptOf = (page: Document) =>
  page.querySelector('script[type="module"][src^="/"]')?.getAttribute('src');

/** Returns the first script of the page that the server has now; undefined without a connection. */
async function fetchFirstScript(): Promise<string | null | undefined> {
  try {
    const response = await fetch(location.pathname, {
      cache: 'no-store',
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
    if (!response.ok) return undefined;
    return firstScriptOf(new DOMParser().parseFromString(await response.text(), 'text/html'));
  } catch {
    return undefined;
  }
}

/**
 * Whether the browser gets this script, from its cache or from the server. Some servers send the page
 * in place of a missing script, and the browser may have saved that: then asks the server again.
 */
async function isServed(script: string): Promise<boolean> {
  for (const cache of ['default', 'reload'] as const) {
    try {
      const response = await fetch(script, { cache });
      // Loads the whole script, so that the browser has it after a reload of the page.
      await response.arrayBuffer();
      if (response.ok && /javascript/.test(response.headers.get('Content-Type') ?? '')) return true;
    } catch {
      // The connection was lost.
    }
  }
  return false;
}

/**
 * Whether the browser gets all scripts that the loaded parts and the missing one import. Safari
 * remembers each preload link that failed, and answers later requests for the same script with the
 * failure. It forgets that when the page fetches the script itself.
 */
async function arePreloadsServed(): Promise<boolean> {
  const links = document.querySelectorAll<HTMLLinkElement>('link[rel="modulepreload"]');
  const results = await Promise.all(Array.from(links, ({ href }) => isServed(href)));
  return results.every(Boolean);
}

/** Imports a script by its address, which the build leaves as it is. */
const canImport = (script: string): Promise<boolean> =>
  import(/* @vite-ignore */ script).then(
    () => true,
    () => false,
  );

/**
 * Whether only a reload of the page helps: because the server has a new version, or because the
 * browser has given the part up. Firefox and Chromium up to version 153 never request a script again
 * that they could not load once, nor a part that imports it. Their messages end with the address of
 * one of the two. That of Safari has no address, and needs none: Safari requests the part again.
 */
async function isReloadNeeded({ message }: Error): Promise<boolean> {
  const firstScript = await fetchFirstScript();
  if (!firstScript) return false;
  const areOthersServed = await arePreloadsServed();
  if (firstScript !== firstScriptOf(document)) return isServed(firstScript);
  const [script] = /https?:\S+$/.exec(message) ?? [];
  if (!script || !areOthersServed || !(await isServed(script))) return false;
  if (await canImport(script)) return false;
  // The connection may be lost again: the browser would replace the app by an error.
  return Boolean(await fetchFirstScript());
}

let showReloadNotice = () => {};

/** Sets how the app asks the user to reload the page when it can't do so itself. */
export function setReloadNotice(show: () => void): void {
  showReloadNotice = show;
}

/**
 * Helps the app when it can't load a part, which it then requests again and again. If that can't
 * succeed, reloads the page, or asks the user to do so if they have typed something.
 */
export function recoverMissingParts(): void {
  // The window keeps its name during a reload, also during one by public/first-paint.js.
  const wasReloaded = window.name !== '';
  window.name = '';

  window.addEventListener('vite:preloadError', async ({ payload }) => {
    // Wait until `loadForScreen` or `loadInAdvance` has received the failure, too.
    await new Promise((done) => {
      setTimeout(done);
    });
    const hasLeft = () => isScreenFailure(payload) && !isWaiting();
    if (isFailureInAdvance(payload) || hasLeft()) return;
    // On a slow network, this takes so long that the user may leave meanwhile.
    if (!(await isReloadNeeded(payload)) || hasLeft()) return;
    if (document.querySelector(UNINTERRUPTED)) return;
    if (hasTypedText()) {
      showReloadNotice();
      return;
    }
    if (wasReloaded && performance.now() < MIN_RELOAD_INTERVAL_MS) return;
    window.name = 'reloaded';
    location.reload();
  });
  window.addEventListener(
    'input',
    ({ target }) => {
      if (target) typedFields.add(target);
    },
    true,
  );
}
