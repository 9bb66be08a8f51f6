import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor, UNKNOWN_GAP } from '@kestrelvane/trade_processors';
import { useState } from 'react';
import type { OrderCardHost } from '../card/OrderCardProps';
import { arbitrageOf } from '../types/arbitrageOf';

interface BotGapOptions {
  /**
   * Whether to return the price gap for opening a position. Otherwise, returns the gap for closing
   * it.
   */
  isOpening: boolean;
  isEnabled?: boolean;
}

/**
 * The live price gap between the two markets of a bot, and its first known value. Sheets suggest a
 * limit from the first value, so that the suggestion doesn't change while the user reads it.
 */
export const useBotGap = (
  order: ExchangeOrder,
  fetchOrderBooks: OrderCardHost['fetchOrderBooks'],
  { isOpening, isEnabled = true }: BotGapOptions,
) => {
  const { exchange, base, quote } = order;
  const bot = arbitrageOf(order);
  const gap = FSArbitragingProcessor.useFSAPriceGap(
    exchange,
    base,
    quote,
    bot?.swapExchange,
    bot?.swapBase,
    bot?.swapQuote,
    fetchOrderBooks,
    isOpening,
    isEnabled,
  );
  const [firstGap, setFirstGap] = useState<string>();
  if (firstGap === undefined && gap !== UNKNOWN_GAP) setFirstGap(gap);
  return { gap, firstGap };
};
