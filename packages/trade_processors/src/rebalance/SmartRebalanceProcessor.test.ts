/*
 * Runs the rebalancing form as a hook, fills its coins through the setter that the hook hands out,
 * and checks the request or the error message built from the result. `formOf` fixes everything but
 * the subtype, the investment and the coins, so the cases differ only in those. The balance of
 * 1000.009 is cut to two decimals, which is why an investment of 1000.01 is already too large.
 */
import {
  ExchangeOrderType,
  SmartRebalanceMode,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { SmartRebalanceProcessor, type SRCoinEntry } from './SmartRebalanceProcessor';

const { useUserParams, getCreateOrderRequest } = SmartRebalanceProcessor;

/** Reads texts like "BTC 0.5": a coin and its fraction of the investment. */
const entries = (coins: string[]): SRCoinEntry[] =>
  coins.map((coin, index) => {
    const [base = '', percent = '0'] = coin.split(' ');
    return { index, percent, symbol: { ...btcUsdt, base, baseDisplay: base } };
  });

const formOf = (subType: SmartRebalanceSubType, invest: string, coins: string[]) => {
  let fill: (coins: SRCoinEntry[]) => void = () => {};
  // Is created outside the rendered callback, so it stays the same function across renders and the
  // hook's effect doesn't run again. That effect has run when `renderHook` returns, so `fill` is
  // the real setter by then.
  const receive = (setCoins: typeof fill) => {
    fill = setCoins;
  };
  const { result } = renderHook(() =>
    useUserParams(
      ExchangeOrderType.SR,
      subType,
      invest,
      0,
      'text',
      1000.009,
      true,
      SmartRebalanceMode.threshold,
      '0.01',
      undefined,
      receive,
    ),
  );
  // `act` applies the new coins before `result.current` is read; otherwise the params could still
  // hold the coins of the first render.
  if (coins.length > 0) act(() => fill(entries(coins)));
  return result.current;
};

const { double_coins, multi_coins } = SmartRebalanceSubType;

// Eleven coins with 900 USDT are also below their minimum of 1,100 USDT, but the number of coins
// is reported first. Three times 0.33 gives 0.99, which fails with the same message as a sum above
// 1.
test.each([
  [double_coins, '200', ['BTC 1'], 'trade_params_not_fill_enough'],
  [double_coins, '0', ['BTC 0.5', 'ETH 0.5'], 'trade_params_not_fill_enough'],
  [double_coins, '199.99', ['BTC 0.5', 'ETH 0.5'], 'trade_error_low_cost {"cost":"200 USDT"}'],
  [double_coins, '1000.01', ['BTC 0.5', 'ETH 0.5'], 'trade_error_balance_not_enough'],
  [multi_coins, '200', ['BTC 1'], 'smart_rebalance_coin_need_more {"min":2}'],
  [multi_coins, '900', Array(11).fill('A 0'), 'smart_rebalance_coin_need_less {"max":10}'],
  [
    multi_coins,
    '300',
    ['A 0.33', 'B 0.33', 'C 0.33'],
    'smart_rebalance_percent_can_not_more_than_one',
  ],
  [multi_coins, '300', ['A 0.6', 'B 0.6'], 'smart_rebalance_percent_can_not_more_than_one'],
  [multi_coins, '300', ['A 0.6', 'A 0.4'], 'smart_rebalance_can_not_has_same_coin'],
])('shows an error for %s with %s USDT in %j: %s', (subType, invest, coins, message) => {
  const params = formOf(subType, invest, coins);
  expect(() => getCreateOrderRequest(params, $st)).toThrow(message);
});

test('accepts fractions whose exact sum is 1', () => {
  // In binary floating point 0.57 + 0.29 + 0.14 is not 1.
  const params = formOf(multi_coins, '300', ['BTC 0.57', 'ETH 0.29', 'SOL 0.14']);
  expect(getCreateOrderRequest(params, $st)).toEqual({
    type: 'smart_rebalance',
    subType: 'multi_coins',
    quote: 'USDT',
    investment: '300',
    portfolio: [
      { base: 'BTC', percent: '0.57' },
      { base: 'ETH', percent: '0.29' },
      { base: 'SOL', percent: '0.14' },
    ],
    rebalance_enabled: true,
    rebalance_param: '0.01',
    rebalance_trigger_type: 'threshold',
  });
});
