import type { MarketTrade } from '@kestrelvane/trade_processors';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePairStream } from './usePairStream';

const openStream = (market: string, base: string, quote: string) =>
  getQuotationWebSocket().getTradesWebSocket().getTradesObservable(market, base, quote);

/** The latest public trades of a pair, newest first; undefined until the first ones arrive. */
export const useExchangeTrades = (
  exchange = '',
  base = '',
  quote = '',
): MarketTrade[] | undefined => usePairStream(openStream, exchange, base, quote);
