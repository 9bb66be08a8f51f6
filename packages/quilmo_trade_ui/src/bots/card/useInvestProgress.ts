import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useNow } from './cardClock';
import { type InvestProgress, investProgress } from './nextInvestment';

/** The progress of a DCA or TWAP bot towards its next trade, updated every second. */
export const useInvestProgress = (order: ExchangeOrder): InvestProgress => {
  const $st = useStr();
  // `investProgress` reads the time itself. This hook needs the clock only to render again.
  useNow();
  return investProgress(order, $st);
};
