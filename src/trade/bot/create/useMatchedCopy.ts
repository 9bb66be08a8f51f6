import type { TradeAvailableBalance } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { Report } from '../../../device/Report';
import type { CopyTradeData } from '../../../rank/copyTrade';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { type MatchedCopy, matchCopy } from './matchedCopy';

/**
 * Returns the copied bot if its type, exchange and pair match the open form, which then takes its
 * values.
 */
export function useMatchedCopy(
  copy: CopyTradeData | undefined,
  orderType: ExchangeOrderType | undefined,
  balance: TradeAvailableBalance | undefined,
): MatchedCopy | undefined {
  const selected = useTradeSelectedInfo();
  const matched = useMemo(() => matchCopy(copy, orderType, selected), [copy, orderType, selected]);

  const reportBalance = useEffectEvent(() => {
    if (!matched?.type) return;
    const { type, order } = matched;
    Report.copy_trade_balance_info(
      type,
      order.orderType ?? '',
      order.id,
      order.base,
      order.quote,
      balance?.baseAvailable ?? 0,
      balance?.quoteAvailable ?? 0,
    );
  });
  // Depends on the order, not on `matched`, which is a new object after each sync of the keys.
  const copiedOrder = matched?.order;
  useEffect(() => {
    if (copiedOrder) reportBalance();
  }, [copiedOrder]);

  return matched;
}
