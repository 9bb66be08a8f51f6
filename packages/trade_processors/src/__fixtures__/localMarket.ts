import {
  acquireKeyResolver,
  type ExchangeOrder,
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

export async function storedOrder(
  { api, symbol: { base, quote } }: Market,
  orderId: string,
): Promise<ExchangeOrder | undefined> {
  const { orders: bots } = await answerOf(api.queryAllBotOrdersV4({ status: 'running' }));
  const [open, closed] = await Promise.all(
    [true, false].map((isOpen) =>
      answerOf(api.queryCustomOrderPage({ base, quote }, isOpen, false)),
    ),
  );
  return [...bots, ...(open ?? []), ...(closed ?? [])].find(({ id }) => id === orderId);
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
