import { mergeInDecimals } from '@kestrelvane/quilmo_trade_ui/src/manual/orderBook/__fixtures__/mergeInDecimals';
import { transferOrderbookToOrderbookView } from '@kestrelvane/quilmo_trade_ui/src/manual/orderBook/mergeOrderbook';
import { medianTime, type ReadBenchmark } from './benchmark';

const LEVELS = 1000;
const ROUNDS = 20;

/** Levels a cent apart, which whole prices merge into ten rows: every level counts. */
const side = (direction: 1 | -1) =>
  Array.from({ length: LEVELS }, (_, i) => ({
    price: (2_700_000 + direction * (i + 1)) / 100,
    quantity: ((i * 7919) % 100_000) / 10_000,
  }));

const book = { bids: side(-1), asks: side(1) };

const timeOf = (merge: typeof transferOrderbookToOrderbookView) =>
  (medianTime(() => {
    for (let round = 0; round < ROUNDS; round += 1) merge(book, 10, 0, 4);
  }) *
    1000) /
  ROUNDS;

export default {
  name: `Both sides of a ${LEVELS}-level order book into ten rows`,
  unit: 'µs',
  async read() {
    return { ours: timeOf(transferOrderbookToOrderbookView), reference: timeOf(mergeInDecimals) };
  },
} satisfies ReadBenchmark;
