import {
  acquireKeyResolver,
  type CreateOrderRequest,
  type ExchangeOrderSide,
  type ExchangeSymbol,
  type GridProParam,
  NumberCommonUtils,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { startLocalServices } from '@kestrelvane/trade_lib/src/__fixtures__/localServices';
import {
  answerOf,
  BOT_USER,
  tradeAPIOf,
} from '@kestrelvane/trade_lib/src/bots/__fixtures__/tradeAPI';
import { renderHook } from '@testing-library/react';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { $st } from './__fixtures__/forms';
import { GridFutureProcessor } from './futures/GridFutureProcessor';
import { GridClassicProcessor } from './grids/GridClassicProcessor';
import { GridLeverageProcessor } from './grids/GridLeverageProcessor';
import { GridOldProcessor } from './grids/GridOldProcessor';
import { GridTradingUtils } from './grids/GridTradingUtils';
import { MarketTradingProcessor } from './spot/MarketTradingProcessor';
import { SmartTradeMarketProcessor } from './spot/SmartTradeMarketProcessor';
import { SmartTradeProcessor } from './spot/SmartTradeProcessor';
import { TrailingBuySellProcessor } from './spot/TrailingBuySellProcessor';

let services: Awaited<ReturnType<typeof startLocalServices>>;

beforeAll(async () => {
  services = await startLocalServices();
});
// A user may run so many bots only.
beforeEach(async () => {
  await services.local('reset', {});
  const { tradingTokenManager } = acquireKeyResolver();
  tradingTokenManager.signedInAs('');
  tradingTokenManager.signedInAs('100002');
  await services.startAppOf(BOT_USER);
});
afterAll(() => services.stop());

interface Market {
  api: TradeAPIImpl;
  symbol: ExchangeSymbol;
  price: number;
  /** A price that lies so far from the latest one. */
  at(share: number): string;
}

async function marketOf(exchange: string): Promise<Market> {
  const api = tradeAPIOf(exchange);
  const symbol = await answerOf(api.getSymbolInfoObservable('ETH', 'USDT'));
  const { latest: price } = await answerOf(api.queryRestSymbolTicker('ETH', 'USDT'));
  const at = (share: number) =>
    NumberCommonUtils.formatterDecimalToStr(price * share, symbol.precision);
  return { api, symbol, price, at };
}

/** Waits until everything that a form asks its service has been answered. */
async function settled<Params>(useForm: () => Params, isReady: (params: Params) => boolean) {
  const { result } = renderHook(useForm);
  await vi.waitFor(() => expect(isReady(result.current)).toBe(true));
  return result.current;
}

const classic = async (
  { api, symbol, at }: Market,
  botType: GridProParam['type'],
  useAllCoins = false,
): Promise<CreateOrderRequest> => {
  const isShort = botType === 'short_grid';
  const earnCoin = isShort ? 'ETH' : 'USDT';
  const params = await settled(
    () =>
      GridClassicProcessor.useUserParams(
        earnCoin,
        earnCoin,
        isShort ? 'short' : 'long',
        at(1.2),
        at(0.8),
        '20',
        isShort ? '2' : useAllCoins ? '0.05' : '2000',
        0,
        'geometric',
        150,
        '10',
        '20000',
        useAllCoins,
        '',
        '',
        '',
        at(1),
        symbol,
        api.market,
        api,
        botType,
        'text',
        '0.05',
      ),
    ({ feeError, minInvest, needBase }) =>
      feeError === '' && minInvest !== '' && (!useAllCoins || needBase !== ''),
  );
  return { gridProParam: GridClassicProcessor.getCreateOrderRequest(params, $st) };
};

const borrowed = async (
  { api, symbol, at }: Market,
  botType: GridProParam['type'],
): Promise<CreateOrderRequest> => {
  const earnCoin = botType === 'loan_grid' ? 'ETH' : 'USDT';
  const params = await settled(
    () =>
      GridLeverageProcessor.useUserParams(
        earnCoin,
        earnCoin,
        'long',
        at(1.2),
        at(0.8),
        '20',
        botType === 'loan_grid' ? '2' : '2000',
        0,
        'arithmetic',
        '10',
        '20000',
        '',
        '',
        '',
        at(1),
        symbol,
        api.market,
        api,
        botType,
        2,
        'text',
        '',
      ),
    ({ feeError, minInvest, liquidation_bar }) =>
      feeError === '' && minInvest !== '' && liquidation_bar !== '',
  );
  return { gridProParam: GridLeverageProcessor.getCreateOrderRequest(params, $st) };
};

const atOnce = async (
  { api, symbol, at }: Market,
  side: ExchangeOrderSide,
  quantity: string,
): Promise<CreateOrderRequest> => {
  const params = await settled(
    () =>
      MarketTradingProcessor.useUserParams(api.market, symbol, 10, 20000, side, quantity, 0, at(1)),
    () => true,
  );
  return MarketTradingProcessor.getCreateOrderRequest(params, $st);
};

const requests: [string, string, (market: Market) => Promise<CreateOrderRequest>][] = [
  ['a classic grid', 'quilmo.v2', (market) => classic(market, 'grid_v3')],
  ['a classic grid of both coins', 'quilmo.v2', (market) => classic(market, 'grid_v3', true)],
  ['a short grid', 'quilmo.v2', (market) => classic(market, 'short_grid')],
  ['a grid on leverage', 'quilmo.v2', (market) => borrowed(market, 'leverage_grid')],
  ['a grid against a pledge', 'quilmo.v2', (market) => borrowed(market, 'loan_grid')],
  [
    'a futures grid',
    'binance',
    async ({ api, symbol, at }) => {
      const params = await settled(
        () =>
          GridFutureProcessor.useUserParams(
            'long',
            at(1.1),
            at(0.9),
            '20',
            '2000',
            0,
            'arithmetic',
            '0',
            '2000',
            '',
            '',
            '',
            at(1),
            symbol,
            api.market,
            api,
            'future_grid',
            3,
            'text',
            '',
          ),
        ({ minInvest, liquidation_price }) => minInvest !== '' && liquidation_price !== '',
      );
      return { gridProParam: GridFutureProcessor.getCreateOrderRequest(params, $st) };
    },
  ],
  [
    'an old grid',
    'binance',
    async ({ api, symbol, at }) => {
      const params = await settled(
        () =>
          GridOldProcessor.useUserParams(
            at(1.2),
            at(0.8),
            '20',
            '0.05',
            10,
            20000,
            '',
            '0.001',
            at(1),
            symbol,
            api.market,
            api,
            'grid',
            $st,
          ),
        ({ requiredBalance }) => requiredBalance.startsWith('= '),
      );
      return { gridParam: GridOldProcessor.getCreateOrderRequest(params, $st) };
    },
  ],
  [
    'a smart trade',
    'quilmo.v2',
    async ({ symbol, price, at }) => {
      const params = await settled(
        () =>
          SmartTradeProcessor.useUserParams(
            at(1),
            at(1.2),
            '1',
            0,
            true,
            'text',
            '5',
            0,
            'text',
            at(0.9),
            20000,
            symbol,
            'smart_trade',
          ),
        () => true,
      );
      const ticker = { latest: price };
      return { smartTradeParams: SmartTradeProcessor.getCreateOrderRequest(params, ticker, $st) };
    },
  ],
  [
    'a smart trade at once',
    'quilmo.v2',
    async ({ symbol, price, at }) => {
      const params = await settled(
        () =>
          SmartTradeMarketProcessor.useUserParams(
            '1000',
            0,
            'text',
            '5',
            20000,
            symbol,
            at(1),
            'smart_trade',
          ),
        () => true,
      );
      const ticker = { latest: price };
      return {
        smartTradeParams: SmartTradeMarketProcessor.getCreateOrderRequest(params, ticker, $st),
      };
    },
  ],
  [
    'a trailing purchase',
    'quilmo.v2',
    async ({ symbol, at }) => {
      const params = await settled(
        () =>
          TrailingBuySellProcessor.useUserParams(
            'buy',
            at(0.95),
            '2',
            0,
            '1000',
            'text',
            0,
            20000,
            symbol,
            'smart_trade',
          ),
        () => true,
      );
      return { smartTradeParams: TrailingBuySellProcessor.getCreateOrderRequest(params, $st) };
    },
  ],
  ['a purchase at once', 'quilmo.v2', (market) => atOnce(market, 'buy', '100')],
  ['a sale at once', 'quilmo.v2', (market) => atOnce(market, 'sell', '0.1')],
  ['a purchase at once elsewhere', 'binance', (market) => atOnce(market, 'buy', '0.1')],
];

it.each(requests)('the service takes %s', async (_, exchange, requestOn) => {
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
