import {
  type ExchangeOrder,
  ExchangeOrderType,
  SymbolStatus,
  type SymbolStatusValue,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { askInOwnSheet } from '../../kit/dialogs/ask';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import type { OrderCardProps } from '../card/OrderCardProps';
import { botNameOf, coinListText } from './coinsSheet/coinsQuestion';
import { type GridProCancelShowProps, gridProCancelShow } from './coinsSheet/gridProCancelShow';

/** What a card passes on when the user presses its stop button. */
export interface StopContext
  extends Pick<OrderCardProps, 'futureApi' | 'fetchOrderBooks' | 'onFSAOrderAction'> {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  $st: Str;
  theme: ThemeData;
  /** Stops the bot, once the user has decided how. */
  onCancelClick: (order: ExchangeOrder, convertIntoEarnCoin?: boolean) => void;
}

type OrderAndTexts = Pick<StopContext, 'order' | '$st'>;

/**
 * Asks the questions that a type of bot requires before it stops, and stops the bot when the user
 * agrees.
 */
export type StopFlow = (context: StopContext) => void;

export const stopAndKeepCoins = ({
  order,
  onCancelClick,
}: Pick<StopContext, 'order' | 'onCancelClick'>): void => {
  const convertIntoEarnCoin = false;
  onCancelClick(order, convertIntoEarnCoin);
};

/** Fetches whether the bot's pair can be traded. After a failure, the pair counts as tradable. */
export const queryPairStatus = (
  tradeApi: TradeAPIImpl,
  { base, quote }: ExchangeOrder,
): Observable<SymbolStatusValue> => withProgress(() => tradeApi.querySymbolStatus({ base, quote }));

export const toastPairClosed = ({ order, $st }: OrderAndTexts): void =>
  toast($st('bot_cancel_error_50', { symbol: `${order.baseDisplay}/${order.quote}` }));

const stopText = ({ order, $st }: OrderAndTexts): string => {
  if (order.orderType === ExchangeOrderType.smartTrade) {
    return $st('other_bot_order_cancel_warning_content_1', { BotName: botNameOf(order, $st) });
  }
  return order.orderType === ExchangeOrderType.SR
    ? $st('sr_condition_cancel_content', { coins: coinListText(order) })
    : $st('grid_pro_condition_cancel_content', { base: order.baseDisplay, quote: order.quote });
};

/** Asks for a simple confirmation, for bots that hold nothing yet. */
export const askToStop = (context: OrderAndTexts, onConfirm: () => void): void => {
  askInOwnSheet(($st) => ({
    title: $st('grid_pro_confirm'),
    content: stopText(context),
    no: $st('trading_discard'),
    yes: $st('grid_pro_stop'),
  })).subscribe((isConfirmed) => {
    if (isConfirmed) onConfirm();
  });
};

const questionTexts = ({ order, $st }: OrderAndTexts, status: SymbolStatus) => {
  if (status === SymbolStatus.MaintainedWithoutForbidden) {
    const { baseDisplay: base, quote } = order;
    return {
      title: $st('order_cancel_order_title'),
      content: $st('grid_pro_order_cancel_double_check_content', { base, quote }),
    };
  }
  return order.orderType === ExchangeOrderType.grid
    ? { title: $st('cancel_order_title'), content: $st('cancel_order_desc') }
    : {
        title: $st('order_cancel_order_title'),
        content: $st('other_bot_order_cancel_warning_content', {
          BotName: botNameOf(order, $st),
        }),
      };
};

/**
 * Asks for a confirmation, for bots that keep their coins when they stop. Shows an error instead
 * when the pair is closed.
 */
export const askAfterPairStatus = (
  context: OrderAndTexts & Pick<StopContext, 'tradeApi'>,
  onConfirm: () => void,
): void => {
  queryPairStatus(context.tradeApi, context.order).subscribe(({ status }) => {
    if (status === SymbolStatus.MaintainedAndForbidden) {
      toastPairClosed(context);
    } else if (
      status === SymbolStatus.normal ||
      status === SymbolStatus.MaintainedWithoutForbidden
    ) {
      askInOwnSheet(questionTexts(context, status)).subscribe((isConfirmed) => {
        if (isConfirmed) onConfirm();
      });
    }
  });
};

/** Asks whether to convert or to keep the bot's coins, and stops the bot accordingly. */
export const askWhatToDoWithCoins = (
  context: Pick<StopContext, 'order' | '$st' | 'theme'> & {
    onCancelClick: GridProCancelShowProps['confirmClick'];
  },
  symbolStatusValue: SymbolStatusValue,
  onClosed = () => {},
) => {
  const { order, $st, theme, onCancelClick } = context;
  gridProCancelShow({
    title: $st('grid_pro_confirm'),
    confirmClick: onCancelClick,
    order,
    symbolStatusValue,
    theme,
    $st,
    viewDismiss: onClosed,
  });
};
