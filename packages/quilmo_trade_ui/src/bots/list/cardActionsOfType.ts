/*
 * Chooses the callbacks and the title of a bot's card by the bot's type. An action that the type
 * doesn't support is left undefined or out of the result.
 */
import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { OrderCardProps } from '../card/OrderCardProps';
import { botFacts } from '../types/botFacts';
import type { ListActions } from './useListActions';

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
  const facts = botFacts(type);
  const titleId = facts?.restartNameId;
  // Either fact makes the list ask before it cancels. A type without facts is cancelled directly
  // and gets neither profit taking nor the restart actions.
  const listAsks = facts?.listAsksBeforeStop || facts?.stop === 'askedByList';
  return {
    onOrderCancel: listAsks ? actions.askAndCancel : actions.cancel,
    onOrderDetail: actions.hasDetails(type) ? actions.openDetails : undefined,
    takeProfit: facts?.takesProfit ? actions.takeProfit : undefined,
    ...(titleId && {
      title: $st(titleId),
      onDeleteRetryOrder: actions.deleteStopped,
      onRecoverRetryOrder: actions.recover,
    }),
  };
};
