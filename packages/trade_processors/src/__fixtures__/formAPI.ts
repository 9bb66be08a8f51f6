/*
 * Supplies canned answers to the form processors, so that their hooks run without a network. Each
 * `of` emits during the subscription, so a test can read the result right after rendering. Several
 * figures have more decimals than btcUsdt allows, and some come as text and others as numbers, so
 * the forms have to round and convert them.
 */
import { createFutureAPI, type IGBalanceNeed, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { of } from 'rxjs';

/**
 * checkIGBalanceEnough hands out this very object, so a test that changes it also changes later
 * answers.
 */
export const infinityNeed: IGBalanceNeed = {
  code: 'SUCCESS',
  base_allocate: 0.5,
  quote_allocate: 10.009,
  invest: 0,
  invest_allocate: 0,
  price: 100,
  ask1: 100,
  bid1: 100,
  invest_min: 30.001,
};

/** A fake trade API for tests of forms. It answers each request at once. */
export const formAPI = {
  market: 'binance',
  // Without a symbol from here, a form depends on the one passed to its hook.
  getSymbol: () => undefined,
  queryQuilmoFeeRate: () => of({ makerFeeRate: 0.001, takerFeeRate: 0.002 }),
  queryExchangeFeeRate: () => of(0.001),
  requestSwapFee: () => of({ taker: 0.0004 }),
  checkGridOrderCanCreate: () =>
    of({ result: true, min_base_investment: '0.0100001', min_quote_investment: 50.003 }),
  queryTradeLimit: () => of({ amount: { min: '0.001', max: null }, cost: { min: '5', max: null } }),
  queryDeptAvaliable: () => of({ amount: '1000.129' }),
  queryLeverageTradeInfo: () =>
    of({ base_debt_rate: 0.0002, quote_debt_rate: 0.000123, liquidation_bar: 1.1 }),
  queryLeverageSupportedConfig: () => of({ BTC_USDT: { leverage_ratios: [2, 3, 5] } }),
  queryFutureFundingRate: () => of({ funding_rate: '0.000123456789', time: 0 }),
  // futureAccount answers requestLeverageConfigures with this function too. The position levels
  // ascend by value while the maintenance levels descend, so a form cannot count on one order.
  requestBinanceLeverageConfigures: () =>
    of({
      leverage_levels: [
        {
          symbols: ['BTC_USDT', 'BTC.SWAP_USDT'],
          max_leverage: 20,
          max_position_levels: [
            { leverage: 20, value: 50000 },
            { leverage: 10, value: 250000 },
          ],
          maintenance_margin_levels: [
            { value: 50000, ratio: 0.01, calc_n: 300 },
            { value: 0, ratio: 0.004, calc_n: 0 },
          ],
        },
      ],
    }),
  checkIGBalanceEnough: () => of(infinityNeed),
  checkGridRequireBalance: () =>
    of({
      enough: true,
      errMsg: '',
      needBase: '0.0500001',
      needQuote: '1100.001',
      realNeedBase: '0.0500001',
      realNeedQuote: 1100.001,
    }),
} satisfies Partial<TradeAPIImpl>;

/** A fake futures account. With an empty `swap_key_id` the API key has no futures account. */
export const futureAccount = (swap_key_id = 's1') =>
  Object.assign(createFutureAPI({ exchange: 'quilmo.v2', key_id: 'k1', swap_key_id }), {
    requestLeverageConfigures: formAPI.requestBinanceLeverageConfigures,
  });
