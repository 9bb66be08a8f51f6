import { loadWithRetry } from '@kestrelvane/ui_base';
import { buildSettings } from '../device/buildSettings';
import { onNativeEvent } from '../device/nativeEvents';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { openFromOutside } from './openFromOutside';

/** A running app only needs to come to the front; one that is starting draws its screens first. */
const DELAY_WHEN_READY = 10;
const DELAY_AT_START = 1000;

/** Any web page can hand over a link, and one without end would take minutes to read. */
const MAX_LINK_LENGTH = 2000;

const ADDRESS = /^[^:/?#]+:\/\/([^/?#]+)([^?#]*)(.*)$/;
const QUERY_FIELD = /[?&]([^=#]+)=([^&#]*)/g;

/** Fields as they are written; of several with one name the last counts. */
const queryParser = (query: string): Map<string, string> =>
  new Map(Array.from(query.matchAll(QUERY_FIELD), ([, name = '', value = '']) => [name, value]));

async function openCoinMarket(query: Map<string, string>): Promise<void> {
  const base = query.get('base');
  if (!base) return;
  const { openCoinMarketPage } = await loadWithRetry(() => import('../markets/openCoinMarketPage'));
  const [quote, exchange, fullName] = ['quote', 'exchange', 'full_name'].map((name) =>
    query.get(name),
  );
  await openCoinMarketPage({ navigate: openFromOutside }, base, quote, exchange, fullName);
}

export function handleUrl(url: string): void {
  if (url.length > MAX_LINK_LENGTH || !navigationRef.isReady()) return;
  const [, host, path = '', query = ''] = ADDRESS.exec(url) ?? [];
  if (host?.toLowerCase() !== buildSettings.webDomain) return;
  if (path.startsWith(`/${AppRouterName.CoinMarket}`)) {
    openCoinMarket(queryParser(query)).catch(() => {});
  }
}

/** Opens the coin market that a link to the app names. */
export function initAppUrl(): void {
  onNativeEvent('kestrelvane_open_url', ({ url }) => {
    if (!url) return;
    setTimeout(() => handleUrl(url), navigationRef.isReady() ? DELAY_WHEN_READY : DELAY_AT_START);
  });
}
