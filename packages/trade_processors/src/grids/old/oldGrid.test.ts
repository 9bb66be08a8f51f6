/*
 * Checks the old grid bot through `GridOldProcessor` and `GridUtils`, with fixtures and mocks in
 * place of the service. The first block renders the form hook for each case and examines the
 * derived values, the order request or the thrown message. The second covers how a balance answer
 * is judged, how figures are sent and how failures reach the user. The expected texts are message
 * ids, followed by their parameters as JSON. The last two tests cover the profit fractions and the
 * stored moon grid.
 */
import {
  type GridBalanceNeed,
  getTradeDependencyInstance,
  ObservableUtils,
  type OldGridCheck,
} from '@kestrelvane/trade_lib';
import { act, renderHook, waitFor } from '@testing-library/react';
import { firstValueFrom, of, Subject, throwError } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { formAPI } from '../../__fixtures__/formAPI';
import { $st, btcUsdt } from '../../__fixtures__/forms';
import { GridOldProcessor } from '../GridOldProcessor';
import { GridUtils } from '../GridUtils';

/**
 * A valid grid from which each case deviates: 11 lines make 10 steps of 1000 between 20000 and
 * 30000. The balances are worth 1 × 25000 + 5000 = 30000 USDT.
 */
const form = {
  top: '30000',
  bottom: '20000',
  count: '11',
  invest: '0.01',
  base: 1,
  quote: 5000,
  stop: '',
  fee: '0.001',
  price: '25000',
};

/**
 * The result is read right after rendering, without waiting, so answers that arrive later are not
 * seen.
 */
const paramsOf = (changes: Partial<typeof form>) => {
  const now = { ...form, ...changes };
  return renderHook(() =>
    GridOldProcessor.useUserParams(
      now.top,
      now.bottom,
      now.count,
      now.invest,
      now.base,
      now.quote,
      now.stop,
      now.fee,
      now.price,
      btcUsdt,
      'binance',
      formAPI,
      'grid',
      $st,
    ),
  ).result.current;
};

describe('an old grid', () => {
  it('shows the balance that it needs', () => {
    // The total of 2350.0035 is rounded up once, from the exact amounts; adding up the rounded
    // parts would give 2350.26. The lowest profit belongs to the step from 29000 to 30000: (30000
    // × 0.999 − 29000 × 1.001) / 29000 ≈ 0.0324. The highest belongs to the step from 20000 to
    // 21000, about 0.048.
    expect(paramsOf({})).toMatchObject({
      minInvest: '0.00025',
      totalAvailable: '30000',
      // The required balance is 0.0500001 × 25000 + 1100.001.
      requiredBalance: '= 2350.01 USDT',
      requiredBalanceDesc: '(0.05001BTC+1100.01USDT)',
      profitPerGrid: [0.0324, 0.048],
      emptyErrors: [],
    });
    // An investment of "0" counts as an empty field. It is listed in `emptyErrors`, while the
    // state of the input remains normal.
    expect(paramsOf({ bottom: '', invest: '0' })).toMatchObject({
      minInvest: '',
      requiredBalance: '--',
      investState: { state: 'normal' },
      emptyErrors: ['grid_order_low', 'trade_grid_per_volume'],
    });
  });

  it.each([
    ['0.001', { feeRate: '0.001' }],
    ['', {}],
  ])('sends the inputs and the fee %j unchanged', (fee, feeRate) => {
    // `toEqual` ignores properties that are undefined, so without a fee `feeRate` may be absent or
    // undefined, but not "".
    expect(GridOldProcessor.getCreateOrderRequest(paramsOf({ fee, stop: '19000' }), $st)).toEqual({
      base: 'BTC',
      quote: 'USDT',
      type: 'grid',
      high: '30000',
      low: '20000',
      stop: '19000',
      amount: '0.01',
      number: '11',
      ...feeRate,
    });
  });

  // Each row breaks the valid form in one respect. In the last row, 50 steps divide a range of
  // 3000 into steps of 60, and the fees exceed the highest one: 31000 × 0.999 − 30940 × 1.001 =
  // −1.94.
  it.each<[string, Partial<typeof form>]>([
    ['trade_please_input_price_range', { top: '-' }],
    ['trade_error_input_grid_count', { count: '' }],
    ['trade_error_grid_count_range_error', { count: '1' }],
    ['trade_error_grid_count_range_error', { count: '100' }],
    ['trade_error_input_grid_per_volume', { invest: '' }],
    ['trade_error_balance_not_enough', { base: 0, quote: 0 }],
    ['grid_param_wrong', { bottom: '30000' }],
    ['grid_param_wrong', { stop: '20000' }],
    ['grid_stop_high_ticker', { stop: '19000', price: '18000' }],
    ['trade_error_low_amount {"amount":"0.00025"}', { invest: '0.00024' }],
    // The lowest step earns 0.01 %, but the highest loses 0.01 %.
    ['grid_error_profit_per_grid_is_zero', { bottom: '28000', top: '31000', count: '51' }],
  ])('shows the error %s', (message, changes) => {
    expect(() => GridOldProcessor.getCreateOrderRequest(paramsOf(changes), $st)).toThrow(message);
  });
});

describe('the balance check of an old grid', () => {
  /** The grid needs 0.5 coins and 100 USDT, if both figures are rounded up. */
  const enough = { enough: true, errMsg: '', needBase: 0.499991, needQuote: '99.991' };

  // In the first row both rounded needs equal the balances exactly, so a difference of 0 must not
  // ask for a trade. The name "constructor" shows that properties inherited by the table of
  // messages are not mistaken for entries.
  it.each<[string, GridBalanceNeed, number, number, number, object]>([
    ['enough', enough, 0.5, 100, 25000, { canCreate: true, needBalance: false }],
    // In binary figures 0.5 − 0.4567 is 0.04330000000000001, which must not be rounded up to
    // 0.04331.
    [
      'too few coins',
      enough,
      0.4567,
      100,
      25000,
      {
        needBalance: true,
        balanceMsg: 'trade_grid_balance_order_buy {"info":"0.04330 BTC"}',
      },
    ],
    // At a price of 99, the missing 50 USDT are worth 0.505050… coins.
    [
      'too little money',
      enough,
      1,
      50,
      99,
      {
        needBalance: true,
        balanceMsg: 'trade_grid_balance_order_sell {"info":"0.50506 BTC"}',
      },
    ],
    [
      'no price',
      enough,
      1,
      50,
      0,
      {
        balanceMsg: 'trade_grid_balance_order_sell {"info":"-- BTC"}',
      },
    ],
    [
      'a known error',
      { enough: false, errMsg: 'error_balance_not_enough_quote' },
      1,
      1,
      1,
      {
        canCreate: false,
        error: 'grid_err_error_balance_not_enough_quote {"base":"BTC","quote":"USDT"}',
      },
    ],
    [
      'an unknown error',
      { enough: false, errMsg: 'constructor' },
      1,
      1,
      1,
      {
        error: 'constructor',
      },
    ],
    [
      'an error without a name',
      { enough: false, errMsg: '' },
      1,
      1,
      1,
      {
        error: 'trade_grid_error_unknown',
      },
    ],
  ])('handles %s', (_, need, base, quote, price, checkResult) => {
    // `toMatchObject` compares only the fields that a row lists, so each row can name just what it
    // is about.
    expect(
      GridUtils.processCheckGridBalanceResult(need, btcUsdt, base, quote, formAPI, $st, price),
    ).toMatchObject(checkResult);
  });

  it('sends every figure as text', async () => {
    const checkGridRequireBalance = vi.fn((_: OldGridCheck) => of(enough));
    const api = { checkGridRequireBalance };
    // JavaScript writes the number 0.0000001 as "1e-7", so this balance proves that figures are
    // sent in plain decimal notation.
    await firstValueFrom(
      GridUtils.checkGridBalance(btcUsdt, 0.0000001, 5, 3, 2, 0.1, 11, api, 'binance'),
    );
    expect(checkGridRequireBalance).toHaveBeenCalledWith({
      got_base_amount: '0.0000001',
      got_quote_amount: '5',
      market: 'binance',
      base: 'BTC',
      quote: 'USDT',
      top: '3',
      bottom: '2',
      per_volume: '0.1',
      row_cnt: '11',
      precision: { amount: 5, price: 2 },
      limits: btcUsdt.limit,
    });
  });

  it('shows a network error until the service responds, and does not blame the balance', () => {
    // With fake timers, the pauses between the attempts take no real time.
    vi.useFakeTimers();
    let isDown = true;
    const fail = () => throwError(() => 'Bad Gateway');
    const api = {
      ...formAPI,
      // `isDown` is read at each call, so the service can recover while the hook keeps the same
      // `api` object. A new object could start a new request by itself and hide whether the hook
      // repeats the old one.
      checkGridRequireBalance: () => (isDown ? fail() : formAPI.checkGridRequireBalance()),
      requireGridPervolume: fail,
    };
    const { result } = renderHook(() =>
      GridUtils.useRequiredBalance(
        btcUsdt,
        ...([1, 5000, 30000, 20000, 0.01, 11, 25000] as const),
        api,
        'binance',
        $st,
      ),
    );
    // A minute leaves room for the repeated attempts. The raw failure "Bad Gateway" must appear as
    // `network_error`, not as a lack of balance.
    act(() => vi.advanceTimersByTime(60_000));
    expect(result.current).toEqual(['--', '--', false, 'network_error']);
    isDown = false;
    // No input changes here, so the amounts can only come from a request that the hook repeats by
    // itself.
    act(() => vi.advanceTimersByTime(10_000));
    expect(result.current).toEqual(['= 2350.01 USDT', '(0.05001BTC+1100.01USDT)', false, '']);

    const onError = vi.fn();
    const grid = [30000, 20000, 11, btcUsdt, 0.5, 1, 5000, 'binance', $st] as const;
    // This stream has no render to repeat it: once its retries are used up, it must fail a single
    // time, with the translated text.
    GridUtils.requireGridPerVolume(api, ...grid).subscribe({ error: onError });
    vi.advanceTimersByTime(60_000);
    expect(onError).toHaveBeenCalledExactlyOnceWith('network_error');
  });

  it.each([
    [0.96, 0, 'trade_grid_ai_percent_95'],
    [0.95, 1, 'trade_error_grid_count_range_error'],
    [0.95, 11, '0.01'],
  ])('invests %d of the balance in %d grids: %s', async (fraction, count, result) => {
    const api = { requireGridPervolume: () => of('0.01') };
    // A count of 0 also makes the top price 0. The first row therefore shows that the fraction is
    // checked before the empty fields, and the others that exactly 0.95 is still allowed.
    const volume = GridUtils.requireGridPerVolume(
      api,
      count && 30000,
      20000,
      count,
      btcUsdt,
      fraction,
      1,
      1,
      'binance',
      $st,
    );
    // The stream fails with a plain text. Catching it lets one comparison serve both failures and
    // results.
    expect(await firstValueFrom(volume).catch((message) => message)).toBe(result);
  });
});

it.each([
  [20, 10, 3, 0, [1 / 3, 0.5]],
  [1.1, 1, 4, 0, [0.03125, 1 / 30]],
  [0.3, 0.03, 2, 0, [9, 9]],
  [20, 10, 1, 0, undefined],
])(
  'an old grid from %d to %d with %d lines and a fee of %d earns %j',
  (top, bottom, count, fee, profits) => {
    // `toEqual` allows no tolerance, so even a tiny rounding error in a fraction would fail.
    expect(GridUtils.getProfitPerGrid(top, bottom, count, fee)).toEqual(profits);
  },
);

it('suggests the built-in or stored moon grid until the newest one has loaded', async () => {
  // The map outlives each rendered hook, as the storage of a device would.
  const stored = new Map<string, string>();
  const host = getTradeDependencyInstance();
  vi.spyOn(host, 'getRunTimeHost').mockReturnValue({} as never);
  vi.spyOn(host, 'getLocalStorage').mockReturnValue({
    getItem: async (key) => stored.get(key),
    setItem: async (key, text) => void stored.set(key, text),
    removeItem: async () => {},
  });
  // The subject lets the test decide when the file arrives. It doesn't replay, so a hook that
  // subscribes later never sees an earlier file.
  const file = new Subject<unknown>();
  const fetch = vi.spyOn(ObservableUtils, 'createGetRequestObservable').mockReturnValue(file);
  const open = () => renderHook(GridUtils.useMoonStrategy, { initialProps: 'ETH/USDT' });
  const { result, rerender } = open();
  // The file may be emitted only after the hook has requested it, or it would be lost.
  await waitFor(() => expect(fetch).toHaveBeenCalledOnce());
  expect(result.current).toMatchObject({ bottom: '1000', top: '10000' });

  act(() => file.next({ moon: { 'ETH/USDT': { top: '9000' } } }));
  // The loaded entry replaces the built-in one as a whole: `bottom` is gone, not merged in.
  expect(result.current).toEqual({ top: '9000' });
  rerender('ABC/USDT');
  expect(result.current).toBeUndefined();

  // The second hook can't receive the earlier file from the subject, so the top of 9000 must have
  // been kept from the first load.
  const { result: reopened } = open();
  await waitFor(() => expect(reopened.current).toEqual({ top: '9000' }));
  // The newest file no longer lists the pair.
  await waitFor(() => expect(fetch).toHaveBeenCalledTimes(3));
  act(() => file.next({ moon: {} }));
  expect(reopened.current).toEqual({ top: '9000' });
});
