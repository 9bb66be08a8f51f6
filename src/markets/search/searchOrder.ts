import { allExchanges } from '../exchangeLists';

export interface FoundMarket {
  base: string;
  quote: string;
  /** The pairs of a single exchange need not name it. */
  exchange?: string;
}

/** The quotes that most people mean, best first. */
export const suggestQuotes: readonly string[] = ['USD', 'IDR', 'USDT', 'BTC', 'ETH'];

const byText = new Intl.Collator().compare;

/** Listed texts come first, in the order of the list, the others after them by the alphabet. */
function compareBy(order: readonly string[]) {
  const places = new Map(order.map((text, place) => [text, place]));
  return (a: string, b: string): number => {
    const [placeA, placeB] = [places.get(a) ?? order.length, places.get(b) ?? order.length];
    return placeA - placeB || byText(a, b);
  };
}

const compareQuotes = compareBy(suggestQuotes);

/** All markets of a coin stand together, those of the user's own exchanges first. */
export function createSearchCompare(ownExchanges: readonly string[]) {
  const compareExchanges = compareBy([...new Set([...ownExchanges, ...allExchanges])]);
  return (a: FoundMarket, b: FoundMarket): number =>
    byText(a.base, b.base) ||
    compareExchanges(a.exchange ?? '', b.exchange ?? '') ||
    compareQuotes(a.quote, b.quote);
}
