import type { ExchangeOrder, SymbolStatusValue, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { OrderCardProps } from '../card/OrderCardProps';
import { gridProCancelShow } from './gridProCancelShow';
import type { StopContext } from './stopQuestions';

export interface CancelContext
  extends StopContext,
    Pick<OrderCardProps, 'tradeApi' | 'futureApi' | 'fetchOrderBooks' | 'onFSAOrderAction'> {
  /** Stops the bot, once the user has decided how. */
  onCancelClick: (order: ExchangeOrder, convertIntoEarnCoin?: boolean) => void;
}

/** What a kind of bot asks before it stops. */
export type StopFlow = (context: CancelContext & { tradeApi: TradeAPIImpl }) => void;

/** The bot stops as the user decides, or not at all. */
export const askWhatToDoWithCoins = (
  context: CancelContext,
  symbolStatusValue: SymbolStatusValue,
) => {
  const { order, $st, theme, onCancelClick } = context;
  gridProCancelShow({
    title: $st('grid_pro_confirm'),
    confirmClick: onCancelClick,
    order,
    symbolStatusValue,
    theme,
    $st,
    viewDismiss: () => {},
  });
};
