import type { CreateOrderRequest, ExchangeOrderSide, GridProParam } from '@kestrelvane/trade_lib';
import { answerOf } from '@kestrelvane/trade_lib/src/bots/__fixtures__/tradeAPI';
import { expect, it } from 'vitest';
import { $st } from './__fixtures__/forms';
import {
  type Market,
  marketOf,
  renderWhenReady,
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
const noStopPrices = ['', '', ''] as const;

const classic = async (
  market: Market,
  botType: GridProParam['type'],
  { useAllCoins = false } = {},
): Promise<CreateOrderRequest> => {
  const { api, symbol, at } = market;
  const isShort = botType === 'short_grid';
  const earnCoin = isShort ? 'ETH' : 'USDT';
  let invest = useAllCoins ? '0.05' : '2000';
  if (isShort) invest = '2';
  const investment = [invest, 0, 'geometric', 150, '10', '20000', useAllCoins] as const;
  const key = [symbol, api.market, api, botType, 'text', '0.05'] as const;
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

const leveraged = (market: Market, botType: GridProParam['type'], invest: string) => {
  const { api, symbol, at } = market;
  const investment = [invest, 0, 'arithmetic', '10', '20000'] as const;
  const key = [symbol, api.market, api, botType, 3, 'text', ''] as const;
  return ['long', ...rangeOf(market), ...investment, ...noStopPrices, at(1), ...key] as const;
};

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

const futures = async (market: Market): Promise<CreateOrderRequest> => {
  const form = leveraged(market, 'future_grid', '2000');
  const params = await renderWhenReady(
    () => GridFutureProcessor.useUserParams(...form),
    ({ minInvest, liquidation_price }) => minInvest !== '' && liquidation_price !== '',
  );
  return { gridProParam: GridFutureProcessor.getCreateOrderRequest(params, $st) };
};

const old = async (market: Market): Promise<CreateOrderRequest> => {
  const { api, symbol, at } = market;
  const funds = ['0.05', 10, 20000, '', '0.001', at(1)] as const;
  const key = [symbol, api.market, api, 'grid', $st] as const;
  const params = await renderWhenReady(
    () => GridOldProcessor.useUserParams(...rangeOf(market), ...funds, ...key),
    ({ requiredBalance }) => requiredBalance.startsWith('= '),
  );
  return { gridParam: GridOldProcessor.getCreateOrderRequest(params, $st) };
};

const smart = async ({ symbol, price, at }: Market): Promise<CreateOrderRequest> => {
  const trade = [at(1), at(1.2), '1', 0, true, 'text', '5', 0, 'text', at(0.9)] as const;
  const params = await renderWhenReady(() =>
    SmartTradeProcessor.useUserParams(...trade, 20000, symbol, 'smart_trade'),
  );
  const ticker = { latest: price };
  return { smartTradeParams: SmartTradeProcessor.getCreateOrderRequest(params, ticker, $st) };
};

const smartAtOnce = async ({ symbol, price, at }: Market): Promise<CreateOrderRequest> => {
  const trade = ['1000', 0, 'text', '5', 20000, symbol, at(1), 'smart_trade'] as const;
  const params = await renderWhenReady(() => SmartTradeMarketProcessor.useUserParams(...trade));
  const ticker = { latest: price };
  return { smartTradeParams: SmartTradeMarketProcessor.getCreateOrderRequest(params, ticker, $st) };
};

const trailing = async ({ symbol, at }: Market): Promise<CreateOrderRequest> => {
  const order = ['buy', at(0.95), '2', 0, '1000', 'text', 0, 20000, symbol, 'smart_trade'] as const;
  const params = await renderWhenReady(() => TrailingBuySellProcessor.useUserParams(...order));
  return { smartTradeParams: TrailingBuySellProcessor.getCreateOrderRequest(params, $st) };
};

const atOnce = async (
  { api, symbol, at }: Market,
  side: ExchangeOrderSide,
  quantity: string,
): Promise<CreateOrderRequest> => {
  const order = [api.market, symbol, 10, 20000, side, quantity, 0, at(1)] as const;
  const params = await renderWhenReady(() => MarketTradingProcessor.useUserParams(...order));
  return MarketTradingProcessor.getCreateOrderRequest(params, $st);
};

const requests: [string, string, (market: Market) => Promise<CreateOrderRequest>][] = [
  ['a classic grid', 'quilmo.v2', (market) => classic(market, 'grid_v3')],
  [
    'a classic grid of both coins',
    'quilmo.v2',
    (market) => classic(market, 'grid_v3', { useAllCoins: true }),
  ],
  ['a short grid', 'quilmo.v2', (market) => classic(market, 'short_grid')],
  [
    'a grid on leverage',
    'quilmo.v2',
    (market) => borrowed(market, 'leverage_grid', 'USDT', '2000'),
  ],
  ['a grid against a pledge', 'quilmo.v2', (market) => borrowed(market, 'loan_grid', 'ETH', '2')],
  ['a futures grid', 'binance', futures],
  ['an old grid', 'binance', old],
  ['a smart trade', 'quilmo.v2', smart],
  ['a smart trade at once', 'quilmo.v2', smartAtOnce],
  ['a trailing purchase', 'quilmo.v2', trailing],
  ['a purchase at once', 'quilmo.v2', (market) => atOnce(market, 'buy', '100')],
  ['a sale at once', 'quilmo.v2', (market) => atOnce(market, 'sell', '0.1')],
  ['a purchase at once elsewhere', 'binance', (market) => atOnce(market, 'buy', '0.1')],
];

it.each(requests)('the service accepts %s', async (_, exchange, requestOn) => {
  const market = await marketOf(exchange);
  const request = await requestOn(market);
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
  expect(orderId).toMatch(/./);
});
