import type { DepthData } from '@kestrelvane/trade_processors';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePairStream } from './usePairStream';

const openStream = (market: string, base: string, quote: string) =>
  getQuotationWebSocket().getOrderBookWebSocket().getOrderBookObservable(market, base, quote);

/** The order book of a pair, once one has come. */
export const useExchangeDepthData = (exchange = '', base = '', quote = ''): DepthData | undefined =>
  usePairStream(openStream, exchange, base, quote);
