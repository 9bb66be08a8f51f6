/*
 * Checks how the inputs of a manual futures order become limits, messages and a request. Most
 * cases change a few fields of one shared form, run the hook on it through `paramsOf` and compare
 * the result; the request cases pass that result on to `getCreateOrderRequest`. Separate tables
 * cover the position limit for a leverage, the estimated profit of closing and the texts for
 * account errors. Expected messages consist of the message id, followed by its values as JSON.
 */
import {
  ExchangeOrderSide,
  type ExchangeSymbol,
  FutureMarginType,
  type FutureOrderRequest,
  FutureWorkingType,
} from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { formAPI } from '../__fixtures__/formAPI';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { FutureErrorProcessor } from './FutureErrorProcessor';
import { FutureManualProcessor as manual } from './FutureManualProcessor';
import type { FutureManualUserParams } from './manualOrderRequest';
import type { FutureManualTradeType } from './manualOrderTypes';

const { buy, sell } = ExchangeOrderSide;

/** A pair whose own minimum is below that of futures orders, which is 5 USDT. */
const symbol: ExchangeSymbol = { ...btcUsdt, limit: { ...btcUsdt.limit, cost: { min: 1 } } };

/**
 * A purchase at 100 while the mark price is 99, with far more balance than the margin cap of 20
 * USDT, so that the cap decides unless a case lowers another limit. The casts let the cases set
 * other sides and order types.
 */
const form = {
  side: buy as ExchangeOrderSide,
  type: 'limit' as FutureManualTradeType,
  trigger: '',
  price: '100',
  amount: '0.5',
  position: 0,
  maxPosition: 0,
  margin: 1000,
  mark: 99,
  isReduceOnly: false,
  isClosing: false,
};
type Form = typeof form;

/**
 * Merges the changes into the form and returns what the hook gives after its first render. The
 * leverage is 5 and the last price 100. The source "text" makes the typed amount count, not the
 * slider.
 */
function paramsOf(changes: Partial<Form>): FutureManualUserParams {
  const now = { ...form, ...changes };
  return renderHook(() =>
    manual.useUserParams(
      now.side,
      now.type,
      FutureMarginType.CROSS,
      5,
      now.trigger,
      now.price,
      now.amount,
      0,
      'text',
      { position: now.position },
      now.maxPosition,
      now.margin,
      symbol,
      false,
      100,
      now.mark,
      100,
      100,
      now.isReduceOnly,
      $st,
      now.isClosing,
    ),
  ).result.current;
}

describe('the amount of a futures order', () => {
  // Other limits, traced: the exchange allows 60 ÷ 100 = 0.6 coins, of which 0.2 are held, so 0.4
  // remain. A short position of 0.3 lets 0.6 be bought without margin, half to close it and half
  // to reverse it. One coin needs 1 × 21 USDT, which is over the cap of 20. At a price of 70 the
  // minimum is 5 ÷ 70, rounded up to 0.07143, since rounding down would fall below 5 USDT.
  it.each<[string, Partial<Form>, Partial<FutureManualUserParams>]>([
    // The maximum amount is 20 ÷ (100 ÷ 5 + 1): each coin takes a fifth of its price as margin, and
    // loses 1 as soon as it is bought.
    ['is capped by its margin', {}, { maxAmount: '0.95238', requiredMargin: '10.5' }],
    ['is capped by the balance', { margin: 10 }, { maxAmount: '0.47619' }],
    ['is capped by the exchange', { maxPosition: 60, position: 0.2 }, { maxAmount: '0.4' }],
    [
      'reverses a position without a margin',
      { margin: 0, position: -0.3, amount: '0.6' },
      {
        maxAmount: '0.6',
        requiredMargin: '0',
        isSupportReduceOnly: true,
        enableChangeMarginType: false,
      },
    ],
    [
      'only closes',
      { isReduceOnly: true, position: -0.3 },
      {
        maxAmount: '0.3',
        amountError: 'trade_amount_need_less {"max":"0.3 BTC"}',
      },
    ],
    ['has nothing to close', { isReduceOnly: true, side: sell }, { maxAmount: '0' }],
    // The maximum amount is 20 ÷ (100.05 ÷ 5 + 1.05): a market order may pay 100.05 for a coin that
    // is worth 99.
    ['is valued at the mark price', { type: 'market' }, { tradePrice: '99', maxAmount: '0.94966' }],
    [
      'takes too much margin',
      { amount: '1' },
      {
        amountError: 'future_required_margin_too_large {"max":"20 USDT"}',
      },
    ],
    [
      'is worth too little',
      { price: '70', amount: '0.07142' },
      {
        amountError: 'trade_amount_need_more {"min":"0.07143 BTC"}',
      },
    ],
    ['is worth just enough', { price: '70', amount: '0.07143' }, { amountError: '' }],
    [
      'has no limit in a stop order that only reduces',
      {
        type: 'stop_limit',
        isReduceOnly: true,
        amount: '9',
      },
      { amountError: '' },
    ],
    ['has no price yet', { price: '' }, { maxAmount: '0', tradePrice: '0' }],
  ])('%s', (_, changes, shown) => {
    expect(paramsOf(changes)).toMatchObject(shown);
  });
});

describe('the request of a futures order', () => {
  const order = { symbol: 'BTC/USDT', amount: '0.5', side: buy, reduce_only: false };
  const stop = { ...order, stop_price: '100', working_type: FutureWorkingType.CONTRACT_PRICE };

  // The trigger is compared with the last price of 100, and an equal price counts as above. A
  // purchase triggered at 100 is therefore a stop, one at 99.99 a take-profit, and a sale at 99.99
  // a stop again.
  it.each<[Partial<Form>, FutureOrderRequest]>([
    [
      {},
      {
        orderType: 'limit',
        limit: { ...order, type: 'limit', price: '100', time_in_force: 'GTC' },
      },
    ],
    [{ type: 'market' }, { orderType: 'market', market: { ...order, type: 'market' } }],
    [
      { type: 'stop_limit', trigger: '100' },
      {
        orderType: 'stop',
        stopLimit: { ...stop, type: 'stop', price: '100' },
      },
    ],
    [
      { type: 'stop_limit_market', trigger: '99.99' },
      {
        orderType: 'take_profit_market',
        stopLimitMarket: { ...stop, type: 'take_profit_market', stop_price: '99.99' },
      },
    ],
    [
      { type: 'stop_limit_market', trigger: '99.99', side: sell },
      {
        orderType: 'stop_market',
        stopLimitMarket: { ...stop, type: 'stop_market', stop_price: '99.99', side: sell },
      },
    ],
  ])('is built from %j', (changes, request) => {
    // `toEqual` also fails on surplus fields, such as a price in a market order.
    expect(manual.getCreateOrderRequest(paramsOf(changes), $st)).toEqual({
      ...request,
      symbol,
    });
  });

  // The first two cases leave the amount empty as well, which fixes the order of the checks: price
  // and trigger are reported before the amount. The minimum in the last one is 5 ÷ 100 = 0.05 BTC.
  it.each<[string, Partial<Form>]>([
    ['trade_error_input_price', { price: '', amount: '' }],
    ['trade_please_input_trigger_price', { type: 'stop_limit', amount: '' }],
    ['trade_error_input_quantity', { amount: '' }],
    ['trade_amount_need_more {"min":"0.05 BTC"}', { amount: '0.01' }],
  ])('fails with %s', (message, changes) => {
    expect(() => manual.getCreateOrderRequest(paramsOf(changes), $st)).toThrow(message);
  });
});

// No level covers leverage 21, and the result "0" means no maximum to `useUserParams`.
it.each([
  [20, '50000'],
  [9, '250000'],
  [21, '0'],
])('at leverage %d a position may be worth %s', (leverage, maxPosition) => {
  const api = { requestLeverageConfigures: formAPI.requestBinanceLeverageConfigures };
  const { result } = renderHook(() => manual.useMaxPositionForSymbol('BTC', 'USDT', leverage, api));
  expect(result.current).toBe(maxPosition);
});

// The order type selects the closing price: (120 − 100) × 0.5 = 10 for a limit order, and (130 −
// 100) × 0.5 = 15 at the market, a loss for a short position. The stop price is empty here, so the
// last case has no result.
it.each([
  [2, '0.5', 'limit', '10'],
  [-2, '0.5', 'market', '-15'],
  [2, '', 'limit', '--'],
  [2, '0.5', 'stop_limit_market', '--'],
] as const)(
  'with a position of %s, closing %s coins by a %s order earns %s',
  (position, amount, type, profit) => {
    expect(
      manual.usePositionEstProfit(
        { position, open_price: 100 },
        btcUsdt,
        type,
        amount,
        120,
        '',
        130,
      ),
    ).toBe(profit);
  },
);

describe('errors of the futures account', () => {
  // The second error has a known code and a known text, and the code wins. The last one contains a
  // known text, but not at its beginning, so it is shown unchanged.
  it.each([
    [
      "Limit price can't be higher than 50000.00",
      'future_error_limit_price_need_lower {"price":"50000.00"}',
    ],
    [
      { code: 40300970, message: 'Margin is insufficient' },
      'future_trading_margin_need_low {"max":"20 USDT"}',
    ],
    [{ code: 0, message: 'Sorry' }, 'Sorry'],
    [{ code: 1 }, 'code 1'],
    ['Sorry: Margin is insufficient', 'Sorry: Margin is insufficient'],
  ])('shows %j as %s', (error, text) => {
    expect(FutureErrorProcessor.toMessage(error, $st)).toBe(text);
  });
});
