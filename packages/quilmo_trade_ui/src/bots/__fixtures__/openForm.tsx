import {
  type CreateOrderRequest,
  type ExchangeSymbol,
  getTradeDependencyInstance,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { act } from '@testing-library/react';
import type { ComponentType } from 'react';
import { of } from 'rxjs';
import { beforeEach, vi } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../kit/sheets/StackBottomSheet';
import type { BaseTradingProps } from '../create/BaseTradingProps';

export const pairOf = (base: string, quote = 'USDT'): ExchangeSymbol => ({
  symbol: `${base}_${quote}`,
  base,
  quote,
  baseDisplay: base,
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 3,
  marketOrderEnable: true,
});

export const balanceOf = (baseAvailable: number, quoteAvailable: number) => ({
  baseTotalBalance: baseAvailable,
  baseAvailable,
  quoteAvailable,
  usdtAvailable: quoteAvailable,
});

/**
 * Simulates the device's storage, in which forms save the user's choices. Empty at the start of
 * each test.
 */
export const stored = new Map<string, string>();

beforeEach(() => {
  stored.clear();
  vi.spyOn(getTradeDependencyInstance(), 'getLocalStorage').mockReturnValue({
    getItem: async (key) => stored.get(key) ?? '',
    setItem: async (key, text) => void stored.set(key, text),
    removeItem: async (key) => void stored.delete(key),
  });
});

type Given<Props> = Partial<Omit<BaseTradingProps, 'tradeAPI'>> &
  Omit<Props, keyof BaseTradingProps> & { tradeAPI?: object };

/**
 * Renders a creation form, by default for ETH at a price of 100. `sent` collects the requests that
 * create bots.
 */
export const openForm = async <Props extends object>(
  Form: ComponentType<Props>,
  { tradeAPI, ...given }: Given<Props>,
) => {
  const sent: CreateOrderRequest[] = [];
  const form = {
    themeData: theme,
    $st,
    market: 'quilmo.v2',
    symbol: pairOf('ETH'),
    ticker: { latest: 100 },
    balance: balanceOf(1.2345, 50),
    tradeAPI: {
      getSymbol: () => undefined,
      createOrderObservable: (request: CreateOrderRequest) => {
        sent.push(request);
        return of({ orderId: '1' });
      },
      getInnerApiKeyInfo: () => ({ market: 'quilmo.v2' }),
      ...tradeAPI,
    } as unknown as TradeAPIImpl,
    prepareCreateOrder: () => of(true),
    ...given,
  } as unknown as Props;
  const draw = (changes?: Partial<Props>) => (
    <StackBottomSheet>
      <Form {...form} {...changes} />
    </StackBottomSheet>
  );
  const { rerender } = renderInTheme(draw());
  await act(async () => {});
  return {
    sent,
    /**
     * Renders the form with some other props. The props that aren't in `changes` get their initial
     * values again.
     */
    change: (changes?: Partial<Props>) => act(async () => rerender(draw(changes))),
  };
};
