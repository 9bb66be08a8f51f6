/*
 * Chooses a market for a coin and opens its screen. When base, quote and exchange are given, it
 * navigates without any lookup. Otherwise it first tries the exchange's own pair list, if the
 * exchange supports bots, and then the device's market database. If the quote is left open,
 * `pickByQuote` decides between the markets that remain.
 */
import { ProgressHUD, toast } from '@kestrelvane/quilmo_trade_ui';
import { type ExchangeSymbol, isBotTradeSupported } from '@kestrelvane/trade_lib';
import { defer, firstValueFrom, timeout } from 'rxjs';
import { searchMarket } from '../device/nativeHelpers';
import I18nWrapper from '../messages/I18nWrapper';
import { AppRouterName } from '../navigation/routeNames';
import { getStore } from '../store/dispatch';
import { loadDataProviders } from './loadDataProviders';
import { parseSymbolInfo } from './parseSymbolInfo';
import { createExchangeCompare } from './search/searchOrder';

/** The part of the `navigation` object that this file needs. */
interface PageNavigation {
  navigate(route: string, params: object): void;
}

/**
 * The order matters: an earlier quote wins over a later one, wherever the markets stand in the
 * list.
 */
const PREFERRED_QUOTES = ['USDT', 'BTC', 'ETH'];

function pickByQuote<Market extends { quote: string }>(
  markets: readonly Market[],
): Market | undefined {
  for (const quote of PREFERRED_QUOTES) {
    const found = markets.find((market) => market.quote === quote);
    if (found) return found;
  }
  // Without a preferred quote the first market is taken, so the caller's order counts; an empty
  // list gives undefined.
  return markets[0];
}

async function readSymbols(exchange: string, isFuture: boolean): Promise<ExchangeSymbol[]> {
  const provider = (await loadDataProviders()).getFakeProvider(exchange);
  const known = await firstValueFrom(provider.getExchangeSymbolsFromLocal(isFuture));
  // A list that is stored locally needs neither the network nor a spinner.
  if (known) return known;
  ProgressHUD.show();
  try {
    return await firstValueFrom(provider.getExchangeSymbols(isFuture));
  } catch (failure) {
    console.error('pairs of an exchange', failure);
    // A failed download counts as an empty list, so that `openCoinMarketPage` goes on to search
    // the database.
    return [];
  } finally {
    ProgressHUD.dismiss();
  }
}

/** Finds the pair in the exchange's own list; without a quote, the coin's preferred pair. */
async function findListedPair(exchange: string, base: string, quote: string | undefined) {
  const { isFuture } = parseSymbolInfo({ base, quote, exchange });
  const symbols = await readSymbols(exchange, isFuture);
  // The base is compared with its suffix: "COIN.SWAP" matches the perpetual, not the spot pair
  // "COIN".
  const ofCoin = symbols.filter((symbol) => symbol.base === base);
  return quote ? ofCoin.find((symbol) => symbol.quote === quote) : pickByQuote(ofCoin);
}

/**
 * Time before a spinner appears. Phones find markets sooner, but a browser may have to load the
 * list of markets first.
 */
const SPINNER_DELAY_MS = 300;
const TIMEOUT_MS = 15_000;

async function searchWithSpinner(...query: Parameters<typeof searchMarket>) {
  let isSpinnerVisible = false;
  const spinnerTimer = setTimeout(() => {
    isSpinnerVisible = true;
    ProgressHUD.show();
  }, SPINNER_DELAY_MS);
  try {
    // `defer` starts the search on subscription. Without an answer within 15 seconds, `timeout`
    // makes the promise reject.
    return await firstValueFrom(defer(() => searchMarket(...query)).pipe(timeout(TIMEOUT_MS)));
  } catch (failure) {
    toast(I18nWrapper.strings('network_error_retry_later'));
    // Thrown again, so that the caller doesn't also report that the coin has no pairs.
    throw failure;
  } finally {
    clearTimeout(spinnerTimer);
    // A search that ends before the delay has shown no spinner, so it must not dismiss one that
    // other code may be showing.
    if (isSpinnerVisible) ProgressHUD.dismiss();
  }
}

/** Finds a market of the coin in the device's database. */
async function findMarket(base: string, quote = '', exchange = '', fullName = '') {
  const found = await searchWithSpinner(
    base.trim().toUpperCase(),
    quote.trim().toUpperCase(),
    exchange.trim().toLowerCase(),
  );
  const markets = found.filter(
    (market) =>
      market.base === base &&
      (!quote || market.quote === quote) &&
      (!exchange || market.exchange === exchange) &&
      (!fullName || market.fullName === fullName),
  );
  // Without a given exchange, the order depends on the exchanges of the user's keys, and markets
  // of equal rank are sorted by quote.
  if (!exchange) {
    const { keyInfos } = getStore().getState().keyInfoList;
    const compareExchanges = createExchangeCompare(keyInfos.map((key) => key.exchange));
    markets.sort(
      (a, b) => compareExchanges(a.exchange, b.exchange) || a.quote.localeCompare(b.quote),
    );
  }
  // The quote outweighs the exchange: if okex ranks first but has just ETH, while binance has
  // USDT, the binance market is chosen.
  return pickByQuote(markets);
}

/** Opens the coin screen. Without a quote or an exchange, chooses the coin's best market. */
export async function openCoinMarketPage(
  navigation: PageNavigation,
  base: string,
  quote?: string,
  exchange?: string,
  fullName?: string,
): Promise<void> {
  const open = (market: { exchange: string; quote: string }) =>
    navigation.navigate(AppRouterName.CoinMarket, {
      exchange: market.exchange,
      base,
      quote: market.quote,
      fullName,
    });

  if (base && quote && exchange) return open({ exchange, quote });
  // If the exchange doesn't list the pair, the search below still looks for it on the same
  // exchange.
  if (exchange && isBotTradeSupported(exchange)) {
    const listed = await findListedPair(exchange, base, quote);
    if (listed) return open({ exchange, quote: listed.quote });
  }
  const market = await findMarket(base, quote, exchange, fullName);
  if (market) open(market);
  else toast(I18nWrapper.strings('coin_related_pairs_not_exist'));
}
