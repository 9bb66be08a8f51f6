import type { TradeAvailableBalance } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { Report } from '../../../device/Report';
import type { CopyTradeData } from '../../../rank/copyTrade';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { type MatchedCopy, matchCopy } from './matchedCopy';

/** The three texts that all events of a copy begin with. */
export const copyNames = ({ type, order }: MatchedCopy) =>
  [type, order.orderType ?? '', order.id] as const;

/** The copy that the form of this type is filled from, if it fits what is selected. */
export function useMatchedCopy(
  copy: CopyTradeData | undefined,
  orderType: ExchangeOrderType | undefined,
  balance: TradeAvailableBalance | undefined,
): MatchedCopy | undefined {
  const selected = useTradeSelectedInfo();
  const matched = useMemo(() => matchCopy(copy, orderType, selected), [copy, orderType, selected]);

  const reportBalance = useEffectEvent((shown: MatchedCopy) =>
    Report.copy_trade_balance_info(
      ...copyNames(shown),
      shown.order.base,
      shown.order.quote,
      balance?.baseAvailable ?? 0,
      balance?.quoteAvailable ?? 0,
    ),
  );
  useEffect(() => {
    if (matched) reportBalance(matched);
  }, [matched]);

  return matched;
}
