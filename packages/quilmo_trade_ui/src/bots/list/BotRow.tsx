import type { BotType, ExchangeOrder } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type ComponentType, createContext, memo, useContext, useMemo } from 'react';
import type { OrderCardHost, OrderCardProps } from '../card/OrderCardProps';
import { arbitrageOf } from '../types/arbitrageOf';
import type { BotOrderListProps } from './BotOrderListProps';
import { cardActionsOfType } from './cardActionsOfType';
import { cardPrices } from './cardPrices';
import { useRowFeed } from './rowFeed';
import type { ListActions } from './useListActions';

/** The card of each bot type. Bots of a type without a card aren't shown. */
export type BotCards = Readonly<Record<BotType, ComponentType<OrderCardProps> | undefined>>;

/** Settings that all rows of a list share, and that rarely change. */
interface RowSettings {
  host: OrderCardHost & Pick<BotOrderListProps, 'tradeApi' | 'accountOf'>;
  actions: ListActions;
  cards: BotCards;
  /** The exchange that the selected key belongs to. */
  market: string;
  isPageFocus: boolean;
}

export const RowSettingsContext = createContext<RowSettings | undefined>(undefined);

const BotCard = ({ order, settings }: { order: ExchangeOrder; settings: RowSettings }) => {
  const { host, actions, cards, market, isPageFocus } = settings;
  const $st = useStr();
  const themeData = useTheme();
  const { tickers, isVisible } = useRowFeed(order);

  const { orderType } = order;
  const cardActions = useMemo(
    () => cardActionsOfType(orderType, actions, $st),
    [orderType, actions, $st],
  );
  const prices = useMemo(() => cardPrices(order, tickers, market), [order, tickers, market]);
  const visibleItem = useMemo(() => (isVisible ? [order] : []), [order, isVisible]);

  const { accountOf, tradeBalanceObserve } = host;
  // The balances of the exchange key that the bot trades with. It may differ from the selected key.
  const ownBalances = useMemo(
    () => (accountOf ? () => accountOf(order).balances() : tradeBalanceObserve),
    [accountOf, tradeBalanceObserve, order],
  );
  const futureApi = (arbitrageOf(order) && accountOf?.(order).futureApi) ?? host.futureApi;

  // Manual orders have no card, so the list shows nothing for them.
  const Card = (cards as Partial<Record<string, BotCards[BotType]>>)[orderType];
  return (
    Card && (
      <Card
        tradeApi={host.tradeApi}
        futureApi={futureApi}
        fetchOrderBooks={host.fetchOrderBooks}
        onFSAOrderAction={host.onFSAOrderAction}
        tradeBalanceObserve={ownBalances}
        onOrderShare={host.onOrderShare}
        onSymbolKLine={host.onSymbolKLine}
        marketIcon={host.marketIcon}
        isHaveMarketIcon={host.isHaveMarketIcon}
        {...cardActions}
        {...prices}
        exchangeOrder={order}
        isFocused={isPageFocus}
        isPageFocus={isPageFocus}
        visibleItem={visibleItem}
        $st={$st}
        themeData={themeData}
      />
    )
  );
};

export const BotRow = memo(function BotRow({ order }: { order: ExchangeOrder }) {
  const settings = useContext(RowSettingsContext);
  return settings && <BotCard order={order} settings={settings} />;
});
