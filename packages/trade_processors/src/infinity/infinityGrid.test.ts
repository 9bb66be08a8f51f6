/*
 * Tests the infinity grid from the form to the message. `formOf` renders the processor's hook with
 * a fake service and waits for its answers; the tests then pass the resulting parameters to
 * `checkLocalError` or look at the calls that the service received. The last test needs no form
 * and translates responses directly.
 */
import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { renderHook, waitFor } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { formAPI, infinityNeed } from '../__fixtures__/formAPI';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { GridInfinityProcessor } from './GridInfinityProcessor';
import { IGTradeUtils } from './IGTradeUtils';

/**
 * A field that is left out gets its default in `formOf`, so each case names only what it changes.
 */
interface Form {
  low?: string;
  invest?: string;
  stop?: string;
  profit?: string;
  rate?: string;
  coins?: 'quote' | 'both';
}

/**
 * The form at a price of 100, with a fee of 0.08 %, a balance of 1 BTC and 50 USDT, and a minimum
 * investment of 30.01.
 */
async function formOf({
  low = '80',
  invest = '40',
  stop = '',
  profit = '',
  rate = '0.01',
  coins = 'quote',
}: Form) {
  // The spy still answers like the fixture, but records its calls for the test of the minimum
  // investment.
  const checkIGBalanceEnough = vi.fn(formAPI.checkIGBalanceEnough);
  const tradeAPI = { ...formAPI, queryExchangeFeeRate: () => of(0.0008), checkIGBalanceEnough };
  const { result } = renderHook(() =>
    GridInfinityProcessor.useUserParams(
      low,
      invest,
      stop,
      profit,
      0,
      'text',
      rate,
      1,
      50,
      coins,
      '100',
      btcUsdt,
      'kucoin',
      tradeAPI,
      ExchangeOrderType.ig,
    ),
  );
  // The fee rate and the minimum investment arrive after the first render. Without this wait, the
  // checks would see a form that is still loading.
  await waitFor(() =>
    expect(result.current).toMatchObject({ feeRate: '0.0008', minInvestLoading: false }),
  );
  return { params: result.current, checkIGBalanceEnough };
}

// With both coins the balance is worth 1 × 100 + 50 = 150 USDT, so 150 passes, while 50.01 is too
// much for the quote coins alone. The rate may go from 2 × 0.0008 = 0.0016 to 0.1, and both bounds
// pass.
test.each<[Form, string]>([
  [{}, ''],
  [{ low: '' }, 'trade_params_not_fill_enough'],
  [{ invest: '30' }, 'trade_error_low_amount {"amount":"30.01 USDT"}'],
  [{ invest: '50.01' }, 'not_enough_balance'],
  [{ invest: '150', coins: 'both' }, ''],
  [{ profit: '100' }, 'grid_bullish_take_profit_error_current_price'],
  [{ stop: '80' }, 'grid_bullish_stop_loss_error'],
  [{ low: '120', stop: '100' }, 'grid_bullish_stop_loss_error_current_price'],
  [{ rate: '0.0016' }, ''],
  [{ rate: '0.00159' }, 'ig_trading_rate_range_error {"min":"0.16%"}'],
  [{ rate: '0.1' }, ''],
  [{ rate: '0.1001' }, 'ig_trading_rate_range_error {"min":"0.16%"}'],
])('checks a grid with %j: %s', async (form, message) => {
  const { params } = await formOf(form);
  expect(GridInfinityProcessor.checkLocalError(params, $st)).toBe(message);
});

// At the usual fee a rate of 0.001 would be below 0.0016. The expected message shows that the
// failed fee query is reported first.
test('creates no bot before its fee rate is known', async () => {
  const { params } = await formOf({ rate: '0.001' });
  const unknown = { ...params, feeRate: '', feeError: 'network_error' };
  expect(GridInfinityProcessor.checkLocalError(unknown, $st)).toBe(
    'trade_error_query_fee {"error":"network_error"}',
  );
});

test('treats a stop price of 0 as empty', async () => {
  const { params } = await formOf({ stop: '0', profit: '0.' });
  expect(params).toMatchObject({ stopLostPrice: '', takeProfitPrice: '' });
  expect(GridInfinityProcessor.checkLocalError(params, $st)).toBe('');
});

test('fetches the minimum investment only for a rate that the service accepts', async () => {
  // Although the bot may invest both coins, the query sends an investment and a base balance of 0,
  // as it only asks for the minimum.
  const { checkIGBalanceEnough } = await formOf({ coins: 'both' });
  expect(checkIGBalanceEnough).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ invest: '0', bottom: '80', rate: '0.01', base_amount: '0' }),
  );
  // 0.0009 is just below the 0.001 from which `useMinInvest` sends a query, so the minimum stays
  // 0.
  const { params, checkIGBalanceEnough: notCalled } = await formOf({ rate: '0.0009' });
  expect(notCalled).not.toHaveBeenCalled();
  expect(params.minInvest).toBe('0');
});

test.each([
  [{ code: 'INSUFFICIENT_INVEST' }, 'IG_INSUFFICIENT_INVEST_ERROR {"min":"30.01 USDT"}'],
  [
    { code: 'INSUFFICIENT_INVEST', invest_min: 0 },
    'IG_INSUFFICIENT_INVEST_ERROR {"min":"unknown"}',
  ],
  [{ code: 'INSUFFICIENT_FUNDS' }, 'IG_INSUFFICIENT_FUNDS_ERROR {"min":"60 USDT"}'],
  [{ code: 'FAILED' }, 'trade_grid_error_unknown: FAILED'],
])('shows the balance check %j as %s', (answer, message) => {
  // Fields that a case doesn't set come from the fixture, such as the minimum of 30.01 in the
  // first one.
  const result = { ...infinityNeed, ...answer };
  expect(IGTradeUtils.translateIGErr(result, btcUsdt, formAPI, $st)).toBe(message);
});
