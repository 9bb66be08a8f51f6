/*
 * Drives the forms of eight trading plans and one futures order with fixed inputs, sends the
 * request that each form builds, and checks what the service then holds. The plan functions share
 * one shape: they take a market, run the form's processor until its loaded data has arrived, and
 * return a `CreateOrderRequest`. The table at the end pairs each with the fields expected in the
 * stored order, so an input changed in a function must be changed in its row too. The futures
 * account is created once and shared by both arbitrages and the last test.
 */
import {
  type CreateOrderRequest,
  createFutureAPI,
  type ExchangeOrder,
  type ExchangeSymbol,
  FutureMarginType,
} from '@kestrelvane/trade_lib';
import { answerOf } from '@kestrelvane/trade_lib/src/bots/__fixtures__/tradeAPI';
import { renderHook } from '@testing-library/react';
import { EMPTY } from 'rxjs';
import { expect, it } from 'vitest';
import { $st } from './__fixtures__/forms';
import {
  type Market,
  marketOf,
  renderWhenReady,
  storedOrder,
  withLocalServices,
} from './__fixtures__/localMarket';
import {
  CM_FSAGetOrderRequest,
  CM_FSArbitragingAppProcessor,
} from './arbitrage/CM_FSArbitragingAppProcessor';
import { CM_FSASupportCoins, CM_FSASupportQuotes } from './arbitrage/coinMarginedCoins';
import { FSArbitragingProcessor } from './arbitrage/FSArbitragingProcessor';
import { FutureManualProcessor } from './futures/FutureManualProcessor';
import { GridInfinityProcessor } from './infinity/GridInfinityProcessor';
import { IGTradeUtils } from './infinity/IGTradeUtils';
import { SeparateTradingProcessor } from './ladder/SeparateTradingProcessor';
import {
  type ReceiveCoinsSetter,
  SmartRebalanceProcessor,
} from './rebalance/SmartRebalanceProcessor';
import { SLProProcessor } from './stopLoss/SLProProcessor';
import { DCATradeUtils } from './timed/DCATradeUtils';
import { TWAPTradeUtils } from './timed/TWAPTradeUtils';

withLocalServices();

/**
 * The investments of 1000, 500 and 400 stay below this balance, so it doesn't limit them.
 */
const BALANCE = 20000;

const futureAPI = createFutureAPI({
  exchange: 'quilmo.v2',
  key_id: 'key-100002-quilmo.v2',
  swap_key_id: 'swap',
});

const infinite = async ({ api, symbol, at }: Market): Promise<CreateOrderRequest> => {
  const inputs = [at(0.5), '1000', at(0.4), at(2), 0, 'text', '0.01'] as const;
  const key = [symbol, api.market, api, 'ig'] as const;
  // Fees and the minimum investment arrive after the first render. Params taken earlier would
  // still have "" as the fee rate and "0" as the minimum, so the checks below would run on
  // unfinished values.
  const params = await renderWhenReady(
    () => GridInfinityProcessor.useUserParams(...inputs, 10, BALANCE, 'quote', at(1), ...key),
    ({ feeRate, minInvest }) => feeRate !== '' && minInvest !== '0',
  );
  expect(GridInfinityProcessor.checkLocalError(params, $st)).toBe('');
  const { low, investText, profitRatePerGrid, baseAvaliable, quoteAvaliable } = params;
  // Splits the investment for the request: `invest` and `invest_allocate` come from this answer,
  // not from the form, so the code must be SUCCESS before they are used.
  const need = await answerOf(
    IGTradeUtils.checkBalanceEnough(
      symbol,
      investText,
      low,
      profitRatePerGrid,
      baseAvaliable,
      quoteAvaliable,
      api,
      api.market,
      'quote',
    ),
  );
  expect(need.code).toBe('SUCCESS');
  return {
    igParam: {
      type: 'ig',
      base: symbol.base,
      quote: symbol.quote,
      invest: String(need.invest),
      invest_allocate: String(need.invest_allocate),
      bottom: low,
      rate: profitRatePerGrid,
      loss_stop: params.stopLostPrice,
      profit_stop: params.takeProfitPrice,
      invest_coin: 'quote',
    },
  };
};

/**
 * Loads the limits of the pair for both the regular purchases and the sliced sale. The hook
 * returns a tuple whose first element is undefined until the answer is there.
 */
const limitsOf = async ({ api, symbol }: Market) => {
  const [limits] = await renderWhenReady(
    () => DCATradeUtils.useLimitData(api, api.market, symbol),
    ([answer]) => answer !== undefined,
  );
  return limits;
};

const regular = async (market: Market): Promise<CreateOrderRequest> => {
  const { base, quote, precision } = market.symbol;
  // `useMinCost` is called outside of a render here, so despite its name it can't call React
  // hooks.
  const minimum = DCATradeUtils.useMinCost(await limitsOf(market), precision);
  expect(minimum).toBeGreaterThan(0);
  // Invests exactly the minimum, the lowest figure that must pass. The table expects it to be
  // stored as 10, so this row also depends on the limits of the market.
  expect(DCATradeUtils.checkCreateOrder(minimum, 86400, minimum, BALANCE, precision, $st)).toBe(
    undefined,
  );
  return { aipParam: { type: 'aip', base, quote, per_volume: minimum, interval: 86400 } };
};

const sliced = async (market: Market): Promise<CreateOrderRequest> => {
  const { base, quote, amount } = market.symbol;
  // Without limits this becomes NaN instead of throwing.
  const minimum = Number((await limitsOf(market))?.amount.min);
  const terms = [10, 0.1, minimum, 10, amount, base, 'sell', $st] as const;
  expect(TWAPTradeUtils.checkLocalError(...terms)).toBe(undefined);
  // Repeats the volume of 0.1 and the 10 parts from `terms` above: the check and the request are
  // separate, so both places must change together.
  const order = { total_volume: 0.1, total_times: 10, side: 'sell', interval: 600 } as const;
  return { twapParam: { type: 'twap', base, quote, ...order } };
};

const triggered = async ({ symbol, at }: Market): Promise<CreateOrderRequest> => {
  const terms = [0, 10, BALANCE, symbol, 'stop_limit_pro', 10] as const;
  // Starts with an empty amount and fills it in with a second render, as when a user types it. The
  // request must be built from `result.current` after that render, or it would lack the amount.
  const { result, rerender } = renderHook(
    ({ amount }) => SLProProcessor.useUserParams('buy', at(0.9), at(0.89), amount, ...terms),
    { initialProps: { amount: '' } },
  );
  rerender({ amount: '0.1' });
  return { STProParams: SLProProcessor.getCreateOrderRequest(result.current, at(1), $st) };
};

const separate = async ({ symbol, at }: Market): Promise<CreateOrderRequest> => {
  // The two prices bound the ladder, and '3' and '0.1' are its number of orders and the amount of
  // each.
  const ladder = [at(0.95), at(0.9), '3', '0.1', 0, 'text', 'geometric'] as const;
  const terms = ['buy', 10, BALANCE, symbol, 'limit', 10, at(1)] as const;
  const params = await renderWhenReady(() =>
    SeparateTradingProcessor.useUserParams(...ladder, ...terms),
  );
  // The processor returns a list of requests, but only the first is sent. The table expects it at
  // 0.9 of the price, not at 0.95, so the order of that list matters here.
  const [customParam] = SeparateTradingProcessor.getCreateOrderRequest(params, $st);
  return { customParam };
};

const rebalanced = async ({ symbol, at }: Market): Promise<CreateOrderRequest> => {
  const btc = { ...symbol, base: 'BTC' };
  // The shares add up to 1. Only the first coin has a start condition; its direction goes in as
  // the text '-1' and is expected back as the number -1.
  const coins = [
    { index: 0, symbol, percent: '0.6', condition: at(0.5), condition_direction: '-1' },
    { index: 1, symbol: btc, percent: '0.4' },
  ];
  // Hands the coins over at once, in place of a user who picks them.
  const fill: ReceiveCoinsSetter = (setCoins) => setCoins(coins);
  const terms = ['400', 0, 'text', BALANCE, true, 'threshold', '0.05'] as const;
  const params = await renderWhenReady(() =>
    SmartRebalanceProcessor.useUserParams(
      'smart_rebalance',
      'double_coins',
      ...terms,
      undefined,
      fill,
    ),
  );
  return { smartRebalance: SmartRebalanceProcessor.getCreateOrderRequest(params, $st) };
};

/**
 * Keys pairs by both coins, such as "BTC_USDT". Of two pairs with the same key, the later one
 * wins.
 */
const mapOf = (symbols: ExchangeSymbol[]) =>
  new Map(symbols.map((symbol) => [`${symbol.base}_${symbol.quote}`, symbol]));

const arbitrage = async ({ api, symbol, at }: Market): Promise<CreateOrderRequest> => {
  const maps = [mapOf([symbol]), mapOf(await answerOf(futureAPI.getExchangeSymbols()))] as const;
  const inputs = ['ETH', 'USDT', '500', 0, 'text', '-0.1', 'fsa'] as const;
  // `EMPTY` completes without a value, so the form gets nothing from that callback.
  const terms = [() => EMPTY, BALANCE, '2', at(1), at(1), api, futureAPI] as const;
  // The liquidation price and the funding history arrive separately, so both are awaited.
  const params = await renderWhenReady(
    () => FSArbitragingProcessor.useUserParams(...inputs, ...maps, ...terms),
    ({ liquidationPrice, fundingFeeRateHistory }) =>
      liquidationPrice !== '' && fundingFeeRateHistory !== undefined,
  );
  // The futures side of this arbitrage is a short position, which is liquidated when the price
  // rises. Its liquidation price must therefore lie above the current one.
  expect(Number(params.liquidationPrice)).toBeGreaterThan(Number(at(1)));
  return { fsaParams: FSArbitragingProcessor.getCreateOrderRequest(params, $st) };
};

const coinMargined = async ({ api, symbol }: Market): Promise<CreateOrderRequest> => {
  // Picked by position: the table expects 'ETH.CMSWAP', so the second supported coin must stay
  // ETH.
  const coins = [CM_FSASupportCoins[1], CM_FSASupportQuotes[0]] as const;
  const inputs = ['500', 0, 'text', '-0.1', 'cm_fsa'] as const;
  const terms = [mapOf([symbol]), () => EMPTY, String(BALANCE), api, futureAPI] as const;
  const params = await renderWhenReady(
    () => CM_FSArbitragingAppProcessor(...coins, ...inputs, ...terms),
    ({ fundingFeeRateHistory }) => fundingFeeRateHistory !== undefined,
  );
  return { cm_fsaParams: CM_FSAGetOrderRequest(params, $st) };
};

/**
 * `stored` is a function because many expected prices depend on the market. Its type checks the
 * names of the order's parts, but not the fields within them.
 */
type SentPlan = [
  name: string,
  send: (market: Market) => Promise<CreateOrderRequest>,
  stored: (market: Market) => Partial<Record<keyof ExchangeOrder, object>>,
];

// Expected values are in the service's form, which can differ from the input: the price difference
// '-0.1' is a percentage and is stored as -0.1 / 100 = -0.001. The direction '-1' of the triggered
// order is never entered; it goes with a trigger at 0.9, below the current price.
it.each<SentPlan>([
  [
    'an infinity grid',
    infinite,
    ({ at }) => ({
      exchangeIGOrder: {
        low: Number(at(0.5)),
        rate: 0.01,
        totalInvest: 1000,
        stop: Number(at(0.4)),
        trailing: Number(at(2)),
      },
    }),
  ],
  [
    'regular purchases',
    regular,
    () => ({ exchangeAIPOrder: { side: 'buy', perVolume: 10, interval: 86400 } }),
  ],
  [
    'a sliced sale',
    sliced,
    () => ({
      exchangeTWAPOrder: { side: 'sell', totalVolume: 0.1, totalTimes: 10, interval: 600 },
    }),
  ],
  [
    'an order behind a trigger',
    triggered,
    ({ at }) => ({
      exchangeSLProOrder: {
        side: 'buy',
        condition: Number(at(0.9)),
        conditionDirection: '-1',
        price: Number(at(0.89)),
        amount: 0.1,
      },
    }),
  ],
  [
    'the orders of a ladder',
    separate,
    ({ at }) => ({ exchangeCustomOrder: { side: 'buy', price: Number(at(0.9)), amount: 0.1 } }),
  ],
  [
    'a basket of coins that starts at a price',
    rebalanced,
    ({ at }) => ({
      exchangeSROrder: {
        totalInvest: 400,
        rebalanceParam: '0.05',
        coins: [
          { base: 'ETH', percent: '0.6', condition: Number(at(0.5)), conditionDirection: -1 },
          { base: 'BTC', percent: '0.4' },
        ],
      },
    }),
  ],
  [
    'an arbitrage',
    arbitrage,
    () => ({
      exchangeFSAOrder: {
        swapBase: 'ETH.SWAP',
        investment: 500,
        leverage: 2,
        priceDiffLimit: -0.001,
      },
    }),
  ],
  [
    'a coin-margined arbitrage',
    coinMargined,
    () => ({
      exchangeCMFSAOrder: { swapBase: 'ETH.CMSWAP', investment: 500, priceDiffLimit: -0.001 },
    }),
  ],
])('the service stores %s as the user has set it', async (_, send, stored) => {
  // The same market builds the request and the expectation, so that both use the same prices.
  const market = await marketOf('quilmo.v2');
  const { orderId } = await answerOf(market.api.createOrderObservable(await send(market)));
  // Compares only the listed fields; others in the stored order don't matter.
  expect(await storedOrder(market, orderId)).toMatchObject(stored(market));
});

it('the futures account accepts the order of its form', async () => {
  const symbols = await answerOf(futureAPI.getExchangeSymbols());
  // Searches by the displayed name, since the base of a futures pair can carry a suffix, as in
  // 'ETH.SWAP'.
  const symbol = symbols.find(({ baseDisplay }) => baseDisplay === 'LTC');
  if (!symbol) throw new Error('no such pair');
  const order = ['buy', 'market', FutureMarginType.CROSS, 5, '', '', '0.5', 0, 'text'] as const;
  const terms = [undefined, 0, 1000, symbol, false, 80, 80, 80, 80, false, $st] as const;
  const params = await renderWhenReady(() =>
    FutureManualProcessor.useUserParams(...order, ...terms),
  );
  const request = FutureManualProcessor.getCreateOrderRequest(params, $st);
  // Must finish before the positions are read, or the new one could be missing.
  await answerOf(futureAPI.createManualOrder(request));
  const [position] = await answerOf(futureAPI.getFuturePositions(symbol.base, symbol.quote));
  // Exactly the amount ordered, so the account must hold no position in this pair beforehand.
  // Without any position, this is NaN and fails.
  expect(Number(position?.position)).toBe(0.5);
});
