/*
 * Sorts the favourites with comparators that are put together from small functions. `compares`
 * assigns one to each known order, and `sortPickItems` looks it up.
 */
import { PickSort } from '../../markets/symbolPick/PickSort';
import type { PickItem } from './PickItem';

type Compare = (a: PickItem, b: PickItem) => number;

const byText =
  (field: keyof PickItem['symbol']): Compare =>
  (a, b) =>
    a.symbol[field].localeCompare(b.symbol[field]);

/**
 * A missing ticker or figure counts as 0. Equal figures keep the stored order, as `sort` is
 * stable.
 */
const byFigure =
  (field: 'fiat' | 'changePercent'): Compare =>
  (a, b) =>
    (a.ticker?.[field] ?? 0) - (b.ticker?.[field] ?? 0);

const inTurn =
  (...compares: Compare[]): Compare =>
  (a, b) => {
    for (const compare of compares) {
      const order = compare(a, b);
      // 0 means a tie, which the next comparator settles.
      if (order) return order;
    }
    return 0;
  };

/**
 * Swapping the arguments reverses all criteria of a combined comparator at once, while full ties
 * still keep their order.
 */
const reversed =
  (compare: Compare): Compare =>
  (a, b) =>
    compare(b, a);

const byPair = inTurn(byText('base'), byText('exchange'), byText('quote'));
const byExchange = inTurn(byText('exchange'), byPair);

const compares = new Map<string, Compare>([
  [PickSort.baseAsc, byPair],
  [PickSort.baseDesc, reversed(byPair)],
  [PickSort.exchangeAsc, byExchange],
  [PickSort.exchangeDesc, reversed(byExchange)],
  [PickSort.priceAsc, byFigure('fiat')],
  [PickSort.priceDesc, reversed(byFigure('fiat'))],
  [PickSort.priceChangeAsc, byFigure('changePercent')],
  [PickSort.priceChangeDesc, reversed(byFigure('changePercent'))],
]);

/** Sorts the favourites. An unknown `sort` keeps their order. */
export function sortPickItems(items: readonly PickItem[], sort: string): readonly PickItem[] {
  const compare = compares.get(sort);
  // `sort` works in place, so it gets a copy: the caller's array is memoised.
  return compare ? [...items].sort(compare) : items;
}
