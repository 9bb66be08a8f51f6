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

/** Runs the operator's services for a file of tests, each with a user who has no new bots yet. */
export function withLocalServices(): void {
  let services: Awaited<ReturnType<typeof startLocalServices>>;
  beforeAll(async () => {
    services = await startLocalServices();
  });
  // A user may run so many bots only.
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
  /** A price that lies so far from the latest one. */
  at(share: number): string;
}

export async function marketOf(exchange: string): Promise<Market> {
  const api = tradeAPIOf(exchange);
  const symbol = await answerOf(api.getSymbolInfoObservable('ETH', 'USDT'));
  const { latest: price } = await answerOf(api.queryRestSymbolTicker('ETH', 'USDT'));
  const at = (share: number) =>
    NumberCommonUtils.formatterDecimalToStr(price * share, symbol.precision);
  return { api, symbol, price, at };
}

/** Waits until everything that a form asks its service has been answered. */
export async function renderWhenReady<Params>(
  useForm: () => Params,
  isReady: (params: Params) => boolean = () => true,
) {
  const { result } = renderHook(useForm);
  await vi.waitFor(() => expect(isReady(result.current)).toBe(true));
  return result.current;
}
