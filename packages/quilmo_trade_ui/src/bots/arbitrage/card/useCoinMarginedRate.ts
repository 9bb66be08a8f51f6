import { type ExchangeOrder, ExchangeOrderType, formatPercent } from '@kestrelvane/trade_lib';
import { useFundingHistory } from '@kestrelvane/trade_processors';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';

/**
 * The last funding rate of a coin-margined bot's contract. It is updated while `enabled` is true.
 */
export const useCoinMarginedRate = (
  { base, exchangeCMFSAOrder }: ExchangeOrder,
  enabled: boolean,
): string => {
  const entry = useFundingHistory({
    orderType: ExchangeOrderType.cm_fsa,
    symbol: `${base}/${exchangeCMFSAOrder?.swapQuote}`,
    enabled,
  });
  return entry ? formatPercent(entry.last_funding_fee_rate) : UNKNOWN_FIGURE;
};
