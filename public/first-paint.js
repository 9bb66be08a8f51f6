// Runs before the page is first drawn. Sets its theme and scale, and reloads the page when it is
// incomplete.

try {
  // web/native/KVMeModule.ts stores the switch under this name.
  if (localStorage.getItem('kestrelvane.personalized_night_mode') === 'true') {
    document.documentElement.dataset.theme = 'dark';
  }
} catch {
  // A browser that blocks the storage starts light.
}

// iPhones enlarge the page when the user taps an input with small text, and leave it like that. With a
// maximum scale they don't, and fingers can zoom nevertheless. Other browsers would forbid all zooming.
const isIPhone = CSS.supports('-webkit-touch-callout', 'none');
if (isIPhone) document.querySelector('meta[name="viewport"]').content += ', maximum-scale=1';

// The app clears the window's name when it starts, which may be before its styles fail to load.
const wasReloaded = window.name !== '';

/** Reloads the page once the server sends it: until then, the browser would show an error instead. */
async function reloadPage() {
  const isServed = await fetch(location.href, {
    cache: 'no-store',
    signal: AbortSignal.timeout(10_000),
  }).then(
    ({ ok }) => ok,
    () => false,
  );
  if (!isServed) {
    setTimeout(reloadPage, 5000);
    return;
  }
  // The window keeps its name during the reload. web/start/missingParts.ts clears it when the app starts.
  window.name = 'reloaded';
  location.reload();
}

// Reloads the page when its first script or its styles could not be loaded. Browsers never request them
// again, and without them the app doesn't start, or is blank. web/main.ts looks after its settings.
window.addEventListener(
  'error',
  ({ target }) => {
    // Ignores all others. Proxies, virus scanners and extensions add some to the page, which its
    // content policy blocks each time.
    const isOwn = target.matches?.(
      'script[type="module"][src^="/"], link[rel="stylesheet"][href^="/"]',
    );
    if (isOwn) setTimeout(reloadPage, wasReloaded ? 60_000 : 0);
  },
  true,
);
