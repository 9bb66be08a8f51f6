/*
 * Sends one order of each kind from its form to a local service and compares what the service has
 * stored with what the user entered. Each entry of the table has a function that renders the form
 * and builds the request, and one that gives the expected fields of the stored order. The prices
 * on both sides come from the same market as multiples of its latest price, so the expectations
 * hold for any price. Grid requests in `gridProParam` must also pass the remote check before the
 * order is created.
 */
import type {
  CreateOrderRequest,
  ExchangeOrder,
  ExchangeOrderSide,
  GridProParam,
} from '@kestrelvane/trade_lib';
import { answerOf } from '@kestrelvane/trade_lib/src/bots/__fixtures__/tradeAPI';
import { expect, it } from 'vitest';
import { $st } from './__fixtures__/forms';
import {
  type Market,
  marketOf,
  renderWhenReady,
  storedOrder,
  withLocalServices,
} from './__fixtures__/localMarket';
import { GridFutureProcessor } from './futures/GridFutureProcessor';
import { GridClassicProcessor } from './grids/GridClassicProcessor';
import { GridLeverageProcessor } from './grids/GridLeverageProcessor';
import { GridOldProcessor } from './grids/GridOldProcessor';
import { GridTradingUtils } from './grids/GridTradingUtils';
import { MarketTradingProcessor } from './spot/MarketTradingProcessor';
import { SmartTradeMarketProcessor } from './spot/SmartTradeMarketProcessor';
import { SmartTradeProcessor } from './spot/SmartTradeProcessor';
import { TrailingBuySellProcessor } from './spot/TrailingBuySellProcessor';

withLocalServices();

/** The price range of a grid around the latest price, and the number of its lines. */
const rangeOf = ({ at }: Market) => [at(1.1), at(0.9), '20'] as const;
/**
 * Fills three neighbouring arguments of the classic form, which stay blank in these tests.
 */
const noStopPrices = ['', '', ''] as const;

/**
 * Serves three kinds of classic grids. The lists are spread into one long call by position, so
 * their order and length must match the parameters of the hook.
 */
const classic = async (
  market: Market,
  botType: GridProParam['type'],
  { useAllCoins = false } = {},
): Promise<CreateOrderRequest> => {
  const { api, symbol, at } = market;
  const isShort = botType === 'short_grid';
  const earnCoin = isShort ? 'ETH' : 'USDT';
  // The same field has two meanings: with `useAllCoins` it is the amount of one grid, stored as
  // `amount`, and otherwise the whole investment. A short grid invests 2 ETH instead of 2,000
  // USDT.
  let invest = useAllCoins ? '0.05' : '2000';
  if (isShort) invest = '2';
  const investment = [invest, 0, 'geometric', 150, '10', '20000', useAllCoins] as const;
  const key = [symbol, api.market, api, botType, 'text', '0.05'] as const;
  // Some values arrive after the first render. Without waiting for them, the request would be
  // built from a form that still lacks its minimum. `needBase` is awaited only for both coins.
  const params = await renderWhenReady(
    () =>
      GridClassicProcessor.useUserParams(
        earnCoin,
        earnCoin,
        isShort ? 'short' : 'long',
        ...rangeOf(market),
        ...investment,
        ...noStopPrices,
        at(1),
        ...key,
      ),
    ({ feeError, minInvest, needBase }) =>
      feeError === '' && minInvest !== '' && (!useAllCoins || needBase !== ''),
  );
  return { gridProParam: GridClassicProcessor.getCreateOrderRequest(params, $st) };
};

/**
 * Shares the arguments of the borrowed and the futures grids, since their hooks take the same list
 * from the direction on. The three prices must be the same as in `conditions`, which gives the
 * expected values.
 */
const leveraged = (market: Market, botType: GridProParam['type'], invest: string) => {
  const { api, symbol, at } = market;
  const investment = [invest, 0, 'arithmetic', '10', '20000'] as const;
  const startAndStops = [at(0.95), at(0.8), at(1.2)] as const;
  const key = [symbol, api.market, api, botType, 3, 'text', ''] as const;
  return ['long', ...rangeOf(market), ...investment, ...startAndStops, at(1), ...key] as const;
};

/**
 * Puts the coin to earn in front of the shared arguments. The wait also includes the liquidation
 * bar, which needs to be filled before the request is built.
 */
const borrowed = async (
  market: Market,
  botType: GridProParam['type'],
  earnCoin: string,
  invest: string,
): Promise<CreateOrderRequest> => {
  const form = leveraged(market, botType, invest);
  const params = await renderWhenReady(
    () => GridLeverageProcessor.useUserParams(earnCoin, earnCoin, ...form),
    ({ feeError, minInvest, liquidation_bar }) =>
      feeError === '' && minInvest !== '' && liquidation_bar !== '',
  );
  return { gridProParam: GridLeverageProcessor.getCreateOrderRequest(params, $st) };
};

/**
 * Passes no coin to earn, and waits for the minimum and the liquidation price, but not for the
 * fee.
 */
const futures = async (market: Market): Promise<CreateOrderRequest> => {
  const form = leveraged(market, 'future_grid', '2000');
  const params = await renderWhenReady(
    () => GridFutureProcessor.useUserParams(...form),
    ({ minInvest, liquidation_price }) => minInvest !== '' && liquidation_price !== '',
  );
  return { gridProParam: GridFutureProcessor.getCreateOrderRequest(params, $st) };
};

/**
 * Returns `gridParam` and not `gridProParam`, so the test skips the remote check for this grid.
 * The form is ready when its required balance is a text that starts with "= ".
 */
const old = async (market: Market): Promise<CreateOrderRequest> => {
  const { api, symbol, at } = market;
  const funds = ['0.05', 10, 20000, at(0.8), '0.001', at(1)] as const;
  const key = [symbol, api.market, api, 'grid', $st] as const;
  const params = await renderWhenReady(
    () => GridOldProcessor.useUserParams(...rangeOf(market), ...funds, ...key),
    ({ requiredBalance }) => requiredBalance.startsWith('= '),
  );
  return { gridParam: GridOldProcessor.getCreateOrderRequest(params, $st) };
};

/**
 * The user enters the trailing distance in percent, and the service stores a fraction: "5" becomes
 * 0.05. The latest price is passed only when the request is built, since the hook doesn't get a
 * ticker.
 */
const smart = async ({ symbol, price, at }: Market): Promise<CreateOrderRequest> => {
  const trade = [at(1), at(1.2), '1', 0, true, 'text', '5', 0, 'text', at(0.9)] as const;
  const params = await renderWhenReady(() =>
    SmartTradeProcessor.useUserParams(...trade, 20000, symbol, 'smart_trade'),
  );
  const ticker = { latest: price };
  return { smartTradeParams: SmartTradeProcessor.getCreateOrderRequest(params, ticker, $st) };
};

/**
 * Takes no purchase price from the user, so the stored order is expected to have 0 as `buy`.
 */
const smartAtOnce = async ({ symbol, price, at }: Market): Promise<CreateOrderRequest> => {
  const trade = ['1000', 0, 'text', '5', 20000, symbol, at(1), 'smart_trade'] as const;
  const params = await renderWhenReady(() => SmartTradeMarketProcessor.useUserParams(...trade));
  const ticker = { latest: price };
  return { smartTradeParams: SmartTradeMarketProcessor.getCreateOrderRequest(params, ticker, $st) };
};

/**
 * The "2" is again a percentage, stored as 0.02, and the purchase price lies 5 percent below the
 * latest one.
 */
const trailing = async ({ symbol, at }: Market): Promise<CreateOrderRequest> => {
  const order = ['buy', at(0.95), '2', 0, '1000', 'text', 0, 20000, symbol, 'smart_trade'] as const;
  const params = await renderWhenReady(() => TrailingBuySellProcessor.useUserParams(...order));
  return { smartTradeParams: TrailingBuySellProcessor.getCreateOrderRequest(params, $st) };
};

/**
 * Returns the request as the processor builds it, while the other functions wrap theirs in a key.
 * What `quantity` counts depends on the side and the exchange: the default exchange takes quote
 * coins for a purchase and base coins for a sale, but the other one takes base coins for a
 * purchase, too.
 */
const atOnce = async (
  { api, symbol, at }: Market,
  side: ExchangeOrderSide,
  quantity: string,
): Promise<CreateOrderRequest> => {
  const order = [api.market, symbol, 10, 20000, side, quantity, 0, at(1)] as const;
  const params = await renderWhenReady(() => MarketTradingProcessor.useUserParams(...order));
  return MarketTradingProcessor.getCreateOrderRequest(params, $st);
};

/**
 * Repeats the values of `rangeOf` as numbers, because the form takes texts and the service stores
 * numbers. Change both together.
 */
const range = ({ at }: Market) => ({ high: Number(at(1.1)), low: Number(at(0.9)), number: 20 });

/** The prices at which a leveraged grid starts and stops. */
const conditions = ({ at }: Market) => ({
  condition: Number(at(0.95)),
  conditionDirection: -1,
  stop: Number(at(0.8)),
  trailing: Number(at(1.2)),
});

interface SentOrder {
  name: string;
  /**
   * The test uses its default exchange if this is missing.
   */
  exchange?: string;
  send: (market: Market) => Promise<CreateOrderRequest>;
  /**
   * Lists only the fields that matter. The stored order may have more, since `toMatchObject`
   * ignores them.
   */
  stored: (market: Market) => Partial<Record<keyof ExchangeOrder, object>>;
}

const sentOrders: SentOrder[] = [
  {
    name: 'a classic grid',
    send: (market) => classic(market, 'grid_v3'),
    // The limit for opening the position is 5 percent above the latest price here, and 5 percent
    // below it for the short grid. A precision of 0 accepts a difference of less than 0.5, which
    // leaves room for rounding.
    stored: (market) => ({
      exchangeGridV3Order: {
        ...range(market),
        gridType: 'geometric',
        initQuoteAmount: 2000,
        openPositionBuyLimit: expect.closeTo(Number(market.at(1.05)), 0),
      },
    }),
  },
  {
    name: 'a classic grid of both coins',
    send: (market) => classic(market, 'grid_v3', { useAllCoins: true }),
    stored: (market) => ({ exchangeGridV3Order: { ...range(market), amount: 0.05 } }),
  },
  {
    name: 'a short grid',
    send: (market) => classic(market, 'short_grid'),
    stored: (market) => ({
      exchangeShortGridOrder: {
        ...range(market),
        initBaseAmount: 2,
        openPositionSellLimit: expect.closeTo(Number(market.at(0.95)), 0),
      },
    }),
  },
  {
    name: 'a grid on leverage',
    send: (market) => borrowed(market, 'leverage_grid', 'USDT', '2000'),
    // With a leverage of 3, the user's own part of 2,000 USDT is 666.67, and 666.7 is stored.
    stored: (market) => ({
      exchangeLeverageGridOrder: {
        ...range(market),
        ...conditions(market),
        initQuoteAmount: 666.7,
        leverage: 3,
      },
    }),
  },
  {
    name: 'a grid against a pledge',
    send: (market) => borrowed(market, 'loan_grid', 'ETH', '2'),
    // The 2 ETH are stored in full here and not divided by the leverage.
    stored: (market) => ({
      exchangeLoanGridOrder: {
        ...range(market),
        ...conditions(market),
        initBaseAmount: 2,
        leverage: 3,
      },
    }),
  },
  {
    name: 'a futures grid',
    exchange: 'binance',
    send: futures,
    // The same third of 2,000 USDT is stored as 666.6 here, so the two kinds of grids differ in
    // the last digit.
    stored: (market) => ({
      exchangeFutureGridOrder: {
        ...range(market),
        ...conditions(market),
        initQuoteAmount: 666.6,
        leverage: 3,
      },
    }),
  },
  {
    name: 'an old grid',
    exchange: 'binance',
    send: old,
    stored: (market) => ({
      exchangeGridOrder: {
        ...range(market),
        amount: 0.05,
        stop: Number(market.at(0.8)),
        userDefineFeeRate: 0.001,
      },
    }),
  },
  {
    name: 'a smart trade',
    send: smart,
    stored: ({ at }) => ({
      exchangeSmartTradeOrder: {
        buy: Number(at(1)),
        trigger: Number(at(1.2)),
        amount: 1,
        trailingPercentage: 0.05,
        lossStop: Number(at(0.9)),
      },
    }),
  },
  {
    name: 'a smart trade at once',
    send: smartAtOnce,
    stored: () => ({
      exchangeSmartTradeOrder: { buy: 0, amount: 1000, trailingPercentage: 0.05 },
    }),
  },
  {
    name: 'a trailing purchase',
    send: trailing,
    stored: ({ at }) => ({
      exchangeSmartTradeOrder: { buy: Number(at(0.95)), amount: 1000, trailingBuyPercent: 0.02 },
    }),
  },
  {
    name: 'a purchase at once',
    send: (market) => atOnce(market, 'buy', '100'),
    // Compares the value spent and not the amount bought, and allows a tiny difference.
    stored: () => ({ exchangeCustomOrder: { side: 'buy', filled_value: expect.closeTo(100, 5) } }),
  },
  {
    name: 'a sale at once',
    send: (market) => atOnce(market, 'sell', '0.1'),
    stored: () => ({ exchangeCustomOrder: { side: 'sell', filled_amount: 0.1 } }),
  },
  {
    name: 'a purchase at once elsewhere',
    exchange: 'binance',
    send: (market) => atOnce(market, 'buy', '0.1'),
    stored: () => ({ exchangeCustomOrder: { side: 'buy', filled_amount: 0.1 } }),
  },
];

// The order of the steps matters: the request needs the market, and the stored order can be found
// only by the id that its creation returns.
it.each(sentOrders)('the service stores $name as the user has set it', async (order) => {
  const { exchange = 'quilmo.v2', send, stored } = order;
  const market = await marketOf(exchange);
  const request = await send(market);
  // Only these grids have a remote check. It must accept the same parameters that are sent right
  // afterwards.
  if (request.gridProParam) {
    const { api, symbol } = market;
    const check = GridTradingUtils.checkCreateOrderByRemote(
      request.gridProParam,
      symbol,
      exchange,
      api,
      0.001,
    );
    expect(await answerOf(check)).toMatchObject({ result: true });
  }
  const { orderId } = await answerOf(market.api.createOrderObservable(request));
  expect(await storedOrder(market, orderId)).toMatchObject(stored(market));
});
