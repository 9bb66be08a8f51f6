import type { CreateOrderRequest, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { CopyOrderDraft, CopyTradeData } from '../../../rank/copyTrade';
import type { TradeSelectedInfo } from '../../../store/tradeSelectedSlice';

/** A copy that the form on the screen can take over. */
export interface MatchedCopy extends CopyTradeData {
  order: CopyOrderDraft;
}

/** Whether the copied bot trades what is selected. */
export const isOfSelection = (
  order: CopyOrderDraft | undefined,
  { keyInfo, symbol }: TradeSelectedInfo,
): order is CopyOrderDraft =>
  order?.exchange === keyInfo.exchange &&
  order.base === symbol.base &&
  order.quote === symbol.quote;

export function matchCopy(
  copy: CopyTradeData | undefined,
  orderType: ExchangeOrderType | undefined,
  selected: TradeSelectedInfo | undefined,
): MatchedCopy | undefined {
  const order = copy?.order;
  if (!copy || !selected || !isOfSelection(order, selected)) return undefined;
  return order.orderType === orderType ? { ...copy, order } : undefined;
}

/** The new bot says which rank list it was copied from, if any, whatever the form has written there. */
export function tagCopy(request: CreateOrderRequest, { type, order }: MatchedCopy): void {
  request.copyType = type ?? null;
  request.copyFrom = type ? order.id || '' : null;
}
