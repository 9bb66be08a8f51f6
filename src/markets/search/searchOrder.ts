import { allExchanges } from '../exchangeLists';

interface FoundMarket {
  base: string;
  quote: string;
  /** The pairs of a single exchange need not name it. */
  exchange?: string;
}

/** The quotes that most people mean, best first. */
export const suggestQuotes: readonly string[] = ['USD', 'IDR', 'USDT', 'BTC', 'ETH'];

const collate = new Intl.Collator().compare;
const byText = (a: string, b: string) => (a === b ? 0 : collate(a, b));

/** Listed texts come first, in the order of the list, the others after them by the alphabet. */
function compareBy(order: readonly string[]) {
  const positions = new Map(order.map((text, index) => [text, index]));
  return (a: string, b: string): number => {
    const [positionA, positionB] = [
      positions.get(a) ?? order.length,
      positions.get(b) ?? order.length,
    ];
    return positionA - positionB || byText(a, b);
  };
}

export const compareQuotes = compareBy(suggestQuotes);

/** The user's own exchanges first, then those that a key can be imported for. */
export const createExchangeCompare = (ownExchanges: readonly string[]) =>
  compareBy([...new Set([...ownExchanges, ...allExchanges])]);

/** All markets of a coin stand together, those of the user's own exchanges first. */
export function createSearchCompare(ownExchanges: readonly string[]) {
  const compareExchanges = createExchangeCompare(ownExchanges);
  return (a: FoundMarket, b: FoundMarket): number =>
    byText(a.base, b.base) ||
    compareExchanges(a.exchange ?? '', b.exchange ?? '') ||
    compareQuotes(a.quote, b.quote);
}

/**
 * The same order as `sort` gives, for thousands of markets at each key press: texts are slow to
 * compare, and most markets share their coin with others.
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
