import { SafeDecimal } from '@kestrelvane/trade_lib';
import { Decimal } from 'decimal.js';
import type { TimedBenchmark } from './benchmark';

const prices = Array.from({ length: 2000 }, (_, i) => String(27000 + i * 0.37));

/** Does the typical work of a form on each key press: parse, calculate, round and format. */
const work = (Type: typeof SafeDecimal | typeof Decimal) => () => {
  for (const price of prices) {
    const cost = new Type(price).mul('0.0125').div(3).add('1.5');
    cost.toDecimalPlaces(8, 1).toFixed();
  }
};

export default {
  name: 'SafeDecimal against the bare decimal library',
  ours: work(SafeDecimal),
  reference: work(Decimal),
} satisfies TimedBenchmark;
