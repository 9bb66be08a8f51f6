import { loadWithRetry } from '@kestrelvane/ui_base';
import { buildSettings } from '../device/buildSettings';
import { onNativeEvent } from '../device/nativeEvents';
import { navigationRef, whenNavigationReady } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { openFromOutside } from './openFromOutside';

/**
 * How long to wait before a link opens its page. A running app only has to come to the foreground;
 * an app that is starting has to render its screens first.
 */
const DELAY_WHEN_READY_MS = 10;
const DELAY_AT_START_MS = 1000;

/**
 * Longer links are ignored: any web page can pass a link to the app, and it would take minutes to
 * parse an extremely long one.
 */
const MAX_LINK_LENGTH = 2000;

const ADDRESS = /^[^:/?#]+:\/\/([^/?#]+)([^?#]*)(.*)$/;
const QUERY_FIELD = /[?&]([^=#]+)=([^&#]*)/g;

/**
 * Reads the parameters of a link, without decoding them. If a name occurs several times, its last
 * value counts.
 */
const queryParser = (query: string): Map<string, string> =>
  new Map(Array.from(query.matchAll(QUERY_FIELD), ([, name = '', value = '']) => [name, value]));

/** Decodes a coin's full name: in a link, its spaces are written as "%20". */
function decodeName(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

async function openCoinMarket(query: Map<string, string>): Promise<void> {
  const base = query.get('base');
  if (!base) return;
  const fullName = query.get('full_name');
  const { openCoinMarketPage } = await loadWithRetry(() => import('../markets/openCoinMarketPage'));
  await openCoinMarketPage(
    { navigate: openFromOutside },
    base,
    query.get('quote'),
    query.get('exchange'),
    fullName && decodeName(fullName),
  );
}

export function handleUrl(url: string): void {
  if (url.length > MAX_LINK_LENGTH) return;
  const [, host, path = '', query = ''] = ADDRESS.exec(url) ?? [];
  if (host?.toLowerCase() !== buildSettings.webDomain) return;
  if (path.startsWith(`/${AppRouterName.CoinMarket}`)) {
    openCoinMarket(queryParser(query)).catch(() => {});
  }
}

/** Listens to links that open the app, and opens the coin market that a link names. */
export function initAppUrl(): void {
  onNativeEvent('kestrelvane_open_url', ({ url }) => {
    if (!url) return;
    setTimeout(
      () => whenNavigationReady(() => handleUrl(url)),
      navigationRef.isReady() ? DELAY_WHEN_READY_MS : DELAY_AT_START_MS,
    );
  });
}
