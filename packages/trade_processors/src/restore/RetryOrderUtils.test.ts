/*
 * Checks with a fake trade service whether stopped grid, DCA and TWAP bots can be created again.
 * The builders make a stopped bot with the few fields that matter, and each case changes one of
 * them or replaces one answer of the service. The account has 0.10005 BTC and 3000.009 USDT, which
 * the checks shorten to 0.1000 and 3,000. The lower-case "btc" also shows that the case of a
 * coin's name doesn't matter.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { firstValueFrom, NEVER, of, startWith, throwError } from 'rxjs';
import { expect, test } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { RetryOrderUtils } from './RetryOrderUtils';
import type { RestoreAPI } from './restoreParams';

/**
 * Has a smaller minimum amount than the answer of `queryAipLimit`, 0.001 against 0.01, so the
 * messages show which limit a check has used.
 */
const symbol = { ...btcUsdt, amount: 4, limit: { amount: { min: 0.001 }, cost: { min: 10 } } };

/**
 * Stays "enough" in all grid cases, so their different results come from `needBase` and
 * `needQuote`, which each answer adds.
 */
const need = { enough: true, errMsg: '', realNeedBase: 0, realNeedQuote: 0 };

const services: RestoreAPI = {
  getSymbol: () => symbol,
  getSymbolInfoObservable: () => of(symbol),
  queryRestSymbolTicker: () =>
    of({
      symbol: 'BTC/USDT',
      base: 'BTC',
      quote: 'USDT',
      latest: 25000,
      prev24HPrice: 0,
      high: 0,
      low: 0,
      baseVol: 0,
      quoteVol: 0,
    }),
  queryAipLimit: () => of({ cost: { min: 10 }, amount: { min: 0.01 } }),
  checkGridRequireBalance: () => of({ ...need, needBase: 0.6, needQuote: 100 }),
};

/** The balances of an account. Like the real stream, this one never completes. */
const balances = () =>
  NEVER.pipe(
    startWith([
      { currency: 'btc', available: 0.10005 },
      { currency: 'USDT', available: 3000.009 },
    ]),
  );

/**
 * Sets an exchange, because the check of a grid refuses an order without one.
 */
const bot = (inner: Partial<ExchangeOrder>): ExchangeOrder => ({
  id: 'b1',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  symbol: 'BTC/USDT',
  exchange: 'binance',
  timestamp: 0,
  isRunning: false,
  orderType: 'grid',
  state: 'canceled',
  isLeverage: false,
  originOrderData: {},
  ...inner,
});

/** A stopped grid with only the fields that the checks read. */
const grid = (parameters: object = {}) => {
  // `JSON.parse` returns `any`, so this partial grid fits the full type of the order.
  const fields = { canRetry: true, high: 30000, low: 20000, amount: 0.002, number: 10, stop: 0 };
  return bot({ exchangeGridOrder: JSON.parse(JSON.stringify({ ...fields, ...parameters })) });
};

/**
 * Takes the first result only. The check must emit it although the stream of balances stays open.
 */
const checkGrid = (order: ExchangeOrder, api = services) =>
  firstValueFrom(RetryOrderUtils.checkGridOrderRestore(order, api, balances, $st, 'binance'));

test.each([
  // The grid needs 0.6 BTC, and 0.1000 BTC are available.
  [
    'starts with a purchase',
    {},
    { result: true, msg: 'trade_grid_balance_order_buy {"info":"0.5000 BTC"}' },
  ],
  ['is not for retrying', { canRetry: false }, { result: false }],
  // At a price of 20,000 an order needs at least 0.001 BTC.
  [
    'has too small grids',
    { amount: 0.0005 },
    { result: false, msg: 'trade_error_low_amount {"amount":"0.001"}' },
  ],
])('a grid that %s', async (_name, parameters, checkResult) => {
  expect(await checkGrid(grid(parameters))).toEqual(checkResult);
});

test('a grid with enough coins starts without a message, and a failed check returns its error', async () => {
  const rich = {
    ...services,
    // Needs no coins at all, so nothing has to be bought first and the result has no message.
    checkGridRequireBalance: () => of({ ...need, needBase: 0, needQuote: 0 }),
  };
  expect(await checkGrid(grid(), rich)).toEqual({ result: true });

  // The service answers, but with no symbol. The grid check turns the resulting error into a
  // failed result instead of letting the stream fail.
  const unknownPair = { ...services, getSymbolInfoObservable: () => of(undefined) };
  expect(await checkGrid(grid(), unknownPair)).toEqual({ result: false, msg: 'unknown pair' });
});

/**
 * An interval of 3,600 seconds gives 604,800 / 3,600 = 168 purchases a week.
 */
const dca = (perVolume: number) =>
  bot({
    exchangeAIPOrder: {
      canRetry: true,
      perVolume,
      interval: 3600,
      investment: 0,
      lastInvestTime: 0,
      traded: 0,
      traded_count: 0,
      profit: 0,
      profitPercent: 0,
    },
  });

/**
 * Here the market comes before `$st`, while the grid check takes them the other way round.
 */
const checkDCA = (order: ExchangeOrder, api = services) =>
  firstValueFrom(RetryOrderUtils.checkDCAOrderRestore(order, api, balances, 'binance', $st));

test('a DCA bot needs a balance for the purchases of a week', async () => {
  // A week has 168 purchases. At 17 USDT they cost 2,856 of the 3,000 USDT, and at 20 USDT 3,360.
  expect(await checkDCA(dca(17))).toEqual({ result: true });
  expect(await checkDCA(dca(20))).toEqual({
    result: false,
    msg: 'aip_balance_not_enough_to_spend_a_week',
  });
});

test('the check of a DCA bot fails when its pair cannot be loaded', async () => {
  const offline = {
    ...services,
    // Only a failure to load the limits is caught for DCA and TWAP bots, so this error reaches the
    // caller as a rejection.
    getSymbolInfoObservable: () => throwError(() => new Error('offline')),
  };
  await expect(checkDCA(dca(17), offline)).rejects.toThrow('offline');
});

// Ten parts of 0.05 BTC are 0.005 each, below the minimum of 0.01. Parts of 0.2 BTC are large
// enough, but the account has only 0.1. A purchase is counted in USDT: ten parts of at least 10
// need 100 in total, and 1,000 USDT meets this and the balance.
test.each([
  ['sell', 0.05, 'trading_twap_sell_quantity_low {"min":"0.01","base":"BTC"}'],
  ['sell', 0.2, 'trade_error_balance_not_enough'],
  ['buy', 0.05, 'trading_twap_buy_quantity_low {"min":"10","total":"100","quote":"USDT"}'],
  ['buy', 1000, undefined],
] as const)('a TWAP bot that wants to %s %s in ten parts', async (side, totalVolume, msg) => {
  const order = bot({
    exchangeTWAPOrder: {
      canRetry: true,
      side,
      totalVolume,
      totalTimes: 10,
      interval: 60,
      investment: 0,
      investCount: 0,
      lastInvestTime: 0,
      traded: 0,
      traded_count: 0,
      profit: 0,
    },
  });
  const check = RetryOrderUtils.checkTWAPOrderRestore(order, services, balances, 'binance', $st);
  expect(await firstValueFrom(check)).toEqual(msg ? { result: false, msg } : { result: true });
});
