import type { DepthData } from '@kestrelvane/trade_processors';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePairStream } from './usePairStream';

const openStream = (market: string, base: string, quote: string) =>
  getQuotationWebSocket().getOrderBookWebSocket().getOrderBookObservable(market, base, quote);

/** The live order book of a pair; undefined until the first one arrives. */
export const useExchangeDepthData = (exchange = '', base = '', quote = ''): DepthData | undefined =>
  usePairStream(openStream, exchange, base, quote);
