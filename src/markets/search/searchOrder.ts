import { allExchanges } from '../exchangeLists';

interface FoundMarket {
  base: string;
  quote: string;
  /** The exchange's id. May be absent when all pairs belong to the same exchange. */
  exchange?: string;
}

/** The most popular quotes, best first. */
export const suggestQuotes: readonly string[] = ['USD', 'IDR', 'USDT', 'BTC', 'ETH'];

const collate = new Intl.Collator().compare;
const byText = (a: string, b: string) => (a === b ? 0 : collate(a, b));

/** Compares texts: those in `order` come first, in its order, then all others alphabetically. */
function compareBy(order: readonly string[]) {
  const positions = new Map(order.map((text, index) => [text, index]));
  const positionOf = (text: string) => positions.get(text) ?? order.length;
  return (a: string, b: string) => positionOf(a) - positionOf(b) || byText(a, b);
}

export const compareQuotes = compareBy(suggestQuotes);

/**
 * Compares exchanges: those for which the user has a key come first, then those for which a key can
 * be imported.
 */
export const createExchangeCompare = (ownExchanges: readonly string[]) =>
  compareBy([...new Set([...ownExchanges, ...allExchanges])]);

/**
 * Compares markets by coin, then by exchange (those for which the user has a key come first), then
 * by quote.
 */
export function createSearchCompare(ownExchanges: readonly string[]) {
  const compareExchanges = createExchangeCompare(ownExchanges);
  return (a: FoundMarket, b: FoundMarket): number =>
    byText(a.base, b.base) ||
    compareExchanges(a.exchange ?? '', b.exchange ?? '') ||
    compareQuotes(a.quote, b.quote);
}

/**
 * Sorts like `Array.sort`, but fast enough for thousands of markets at each key press: comparing
 * texts is slow, so markets are grouped by coin first.
 */
export function sortMarkets<Market extends FoundMarket>(
  markets: readonly Market[],
  compare: (a: Market, b: Market) => number,
): Market[] {
  const coins = new Map<string, [Market, ...Market[]]>();
  for (const market of markets) {
    const others = coins.get(market.base);
    if (others) others.push(market);
    else coins.set(market.base, [market]);
  }
  return [...coins.values()]
    .sort(([a], [b]) => compare(a, b))
    .flatMap((ofCoin) => ofCoin.sort(compare));
}
