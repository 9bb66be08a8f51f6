import {
  acquireKeyResolver,
  type ExchangeSymbol,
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
import { afterAll, beforeAll, beforeEach, expect, vi } from 'vitest';

/** Runs the operator's services for a test file, and resets them before each test. */
export function withLocalServices(): void {
  let services: Awaited<ReturnType<typeof startLocalServices>>;
  beforeAll(async () => {
    services = await startLocalServices();
  });
  // Removes the bots of the last test, since the services limit how many a user may have.
  beforeEach(async () => {
    await services.local('reset', {});
    const { tradingTokenManager } = acquireKeyResolver();
    tradingTokenManager.setUser('');
    tradingTokenManager.setUser('100002');
    await services.startAppOf(BOT_USER);
  });
  afterAll(() => services.stop());
}

export interface Market {
  api: TradeAPIImpl;
  symbol: ExchangeSymbol;
  price: number;
  /** The latest price times `factor`, rounded to the pair's decimals. */
  at(factor: number): string;
}

export async function marketOf(exchange: string): Promise<Market> {
  const api = tradeAPIOf(exchange);
  const symbol = await answerOf(api.getSymbolInfoObservable('ETH', 'USDT'));
  const { latest: price } = await answerOf(api.queryRestSymbolTicker('ETH', 'USDT'));
  const at = (factor: number) =>
    NumberCommonUtils.formatterDecimalToStr(price * factor, symbol.precision);
  return { api, symbol, price, at };
}

/** Renders a form's hook, and returns its params as soon as its requests are answered. */
export async function renderWhenReady<Params>(
  useForm: () => Params,
  isReady: (params: Params) => boolean = () => true,
) {
  const { result } = renderHook(useForm);
  await vi.waitFor(() => expect(isReady(result.current)).toBe(true));
  return result.current;
}
