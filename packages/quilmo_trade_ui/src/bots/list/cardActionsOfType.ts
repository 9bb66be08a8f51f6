import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { OrderCardProps } from '../card/OrderCardProps';
import { hasDetails } from './openBotDetails';
import type { ListActions } from './useListActions';

const { grid, aip, twap, trailingStop, stopLimit, smartTrade } = ExchangeOrderType;

/** Their cards may ask nothing before a cancel. */
const askedByList: readonly ExchangeOrderType[] = [grid, trailingStop, stopLimit];
const takingProfit: readonly ExchangeOrderType[] = [trailingStop, smartTrade];

/** The service may stop these and offer to start them again. */
const restartable: Partial<Record<ExchangeOrderType, string>> = {
  [grid]: 'order_grid',
  [aip]: 'order_dca',
  [twap]: 'order_twap',
};

type CardActions = Pick<
  OrderCardProps,
  | 'onOrderCancel'
  | 'onOrderDetail'
  | 'onDeleteRetryOrder'
  | 'onRecoverRetryOrder'
  | 'takeProfit'
  | 'title'
>;

export const cardActionsOfType = (
  type: ExchangeOrderType,
  actions: ListActions,
  $st: Str,
): CardActions => {
  const titleId = restartable[type];
  return {
    onOrderCancel: askedByList.includes(type) ? actions.askAndCancel : actions.cancel,
    onOrderDetail: hasDetails(type) ? actions.openDetails : undefined,
    takeProfit: takingProfit.includes(type) ? actions.takeProfit : undefined,
    ...(titleId && {
      title: $st(titleId),
      onDeleteRetryOrder: actions.deleteStopped,
      onRecoverRetryOrder: actions.recover,
    }),
  };
};
