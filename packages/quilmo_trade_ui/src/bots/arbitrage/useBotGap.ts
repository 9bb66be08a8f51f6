import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor, UNKNOWN_GAP } from '@kestrelvane/trade_processors';
import { useState } from 'react';
import type { OrderCardHost } from '../card/OrderCardProps';
import { arbitrageOf } from './priceGap';

/**
 * The price gap between the two markets of a bot, and the first one that was known: what a sheet
 * proposes must not change under its reader's eyes.
 */
export const useBotGap = (
  order: ExchangeOrder,
  fetchOrderBooks: OrderCardHost['fetchOrderBooks'],
  isOpening: boolean,
  enabled = true,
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
    enabled,
  );
  const [firstGap, setFirstGap] = useState<string>();
  if (firstGap === undefined && gap !== UNKNOWN_GAP) setFirstGap(gap);
  return { gap, firstGap };
};
