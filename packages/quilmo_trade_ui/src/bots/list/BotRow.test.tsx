/*
 * Checks which account `BotRow` passes to the card of an arbitrage bot. The settings offer one
 * futures API and balance source from the host and another from `accountOf`, and a mock card
 * records the props it receives.
 */
import { createFakeFutureAPI, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { botOf } from '../__fixtures__/bots';
import type { OrderCardProps } from '../card/OrderCardProps';
import { type BotCards, BotRow, RowSettingsContext } from './BotRow';
import type { ListActions } from './useListActions';

test.each(['fsa', 'cm_fsa'] as const)(
  'the card of a %s bot receives the balances and the futures account of its own key',
  (type) => {
    const Card = vi.fn((_: OrderCardProps) => null);
    const tradeApi = {} as TradeAPIImpl;
    const ofList = createFakeFutureAPI('binance');
    const own = createFakeFutureAPI('quilmo.v2');
    // Both balance sources emit an empty list, so they can be told apart by identity alone. The
    // test therefore compares with `toBe`.
    const ownBalances = of([]);
    const settings = {
      host: {
        tradeApi,
        futureApi: ofList,
        tradeBalanceObserve: () => of([]),
        accountOf: () => ({
          tradeApi,
          futureApi: own,
          balances: () => ownBalances,
          queryBalances: () => of([]),
        }),
      },
      actions: { hasDetails: () => false } as unknown as ListActions,
      cards: { [type]: Card } as unknown as BotCards,
      market: 'binance',
      isPageFocus: true,
    };
    renderInTheme(
      <RowSettingsContext value={settings}>
        <BotRow order={botOf(type)} />
      </RowSettingsContext>,
    );
    // If the card was never rendered, the fallback leaves `card` undefined, and the expectations
    // fail instead of the destructuring.
    const [card] = Card.mock.lastCall ?? [];
    expect(card?.futureApi).toBe(own);
    expect(card?.tradeBalanceObserve?.()).toBe(ownBalances);
  },
);
