import { ExchangeID, parseBaseDisplay } from '@kestrelvane/trade_lib';
import type { NativeMarket } from 'react-native';

interface ListedMarket extends NativeMarket {
  /** The coin's full name in capitals, as the search compares it. */
  name: string;
  /** The coin's code as screens show it: the operator's "BTC3M" is shown as "BTC3S". */
  shownBase: string;
}

let list: Promise<ListedMarket[]> | undefined;

/**
 * Loads the list of markets from the page's server, if it has one. Phones have a built-in database
 * instead.
 */
async function load(): Promise<ListedMarket[]> {
  const address = globalThis.kestrelvaneHost?.marketList;
  if (!address) return [];
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`No market list: ${answer.status}`);
  const markets: NativeMarket[] = await answer.json();
  return markets.map((market) => ({
    ...market,
    name: market.fullName.toUpperCase(),
    shownBase:
      market.exchange === ExchangeID.QUILMOV2 ? parseBaseDisplay(market.base) : market.base,
  }));
}

function readMarkets(): Promise<ListedMarket[]> {
  list ??= load().catch((failure) => {
    // Forgets the failed request, so that the next call sends it again.
    list = undefined;
    throw failure;
  });
  return list;
}

export async function queryExchange(): Promise<string[]> {
  return [...new Set((await readMarkets()).map(({ exchange }) => exchange))];
}

/**
 * Finds pairs by the beginning of their coins and by their exchange. The text for a coin may also
 * be its full name, such as "BITCOIN". For "BITCOIN CASH", `base` is "BITCOIN" and `quote` is
 * "CASH". After a complete code or name, no other coin is found by its name: "ETH" finds ETHW, but
 * not Ethereum Classic.
 */
export async function searchMarket(
  base: string,
  quote: string,
  exchange: string,
): Promise<NativeMarket[]> {
  const name = [base, quote, exchange.toUpperCase()].filter(Boolean).join(' ');
  const markets = await readMarkets();
  const isWhole = markets.some((market) =>
    [market.base, market.shownBase, market.name].includes(base),
  );
  const hasCode = (market: ListedMarket) =>
    market.base.startsWith(base) || market.shownBase.startsWith(base);
  const hasName = (market: ListedMarket) =>
    isWhole ? market.name === base : market.name.startsWith(base);
  return markets.filter(
    (market) =>
      ((hasCode(market) || hasName(market)) &&
        market.quote.startsWith(quote) &&
        market.exchange.startsWith(exchange)) ||
      (quote !== '' && market.name.startsWith(name)),
  );
}
