import type { CreateOrderRequest, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { Report } from '../../../device/Report';
import type { CopyOrderDraft, CopyTradeData } from '../../../rank/copyTrade';
import type { TradeSelectedInfo } from '../../../store/AppStoreState';

/** A copied bot whose type, exchange and pair match the open form. */
export interface MatchedCopy extends CopyTradeData {
  order: CopyOrderDraft;
}

/** Whether the copied bot trades the selected pair on the selected key's exchange. */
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

/**
 * Records in the request for a new bot which ranked bot was copied, and from which list. Clears
 * both fields for a bot that the app itself has proposed.
 */
export function setCopySource(request: CreateOrderRequest, { type, order }: MatchedCopy): void {
  request.copyType = type ?? null;
  request.copyFrom = type ? order.id || '' : null;
}

type CopyStep = 'show_create' | 'click_create' | 'success';

/** Reports a step of copying a ranked bot. Bots suggested by the app aren't reported. */
export function reportCopy(step: CopyStep, { type, order }: MatchedCopy): void {
  if (type) Report[`copy_trade_${step}`](type, order.orderType ?? '', order.id);
}
