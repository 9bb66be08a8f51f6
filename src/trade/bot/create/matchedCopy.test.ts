/*
 * Checks that `matchCopy` accepts a copied bot only if its type, exchange, base and quote all
 * match the form.
 */
import { expect, test } from 'vitest';
import { selectionOf } from '../../__fixtures__/selection';
import { matchCopy } from './matchedCopy';

const order = {
  id: '1',
  orderType: 'grid_v3',
  exchange: 'kucoin',
  base: 'BTC',
  quote: 'USDT',
} as const;

// Each rejected row changes a single field, so it tests that comparison alone.
test.each([
  [{}, true],
  [{ exchange: 'okex' }, false],
  [{ base: 'ETH' }, false],
  [{ quote: 'EUR' }, false],
  [{ orderType: 'short_grid' } as const, false],
])(
  'a copied bot with %j fills the form of a BTC/USDT grid on Kucoin: %s',
  (changes, isMatching) => {
    const copy = matchCopy({ order: { ...order, ...changes } }, 'grid_v3', selectionOf('kucoin'));
    expect(copy !== undefined).toBe(isMatching);
  },
);
