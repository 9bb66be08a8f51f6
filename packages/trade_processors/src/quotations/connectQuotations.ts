import { connectWebSocket, type SocketObservers } from '@kestrelvane/trade_lib';
import { Observable } from 'rxjs';
import { isQuotationFrame, type QuotationFrame } from './quotationFrames';
import { throttleLatest } from './throttleLatest';

export interface QuotationObservers extends SocketObservers {
  /** Minimum milliseconds between two batches of tickers. Without it, each push is emitted at once. */
  tickerInterval?: number;
}

/** Opens a connection to the quotation service, and emits the frames that it sends. */
export const connectQuotations = (
  url: string,
  { tickerInterval, ...observers }: QuotationObservers,
): Observable<QuotationFrame> =>
  new Observable((subscriber) => {
    const emitThrottled = throttleLatest(tickerInterval, (frame) => subscriber.next(frame));
    return connectWebSocket(url, observers).subscribe({
      next: (frame) => {
        if (isQuotationFrame(frame)) emitThrottled(frame);
      },
      error: (error) => subscriber.error(error),
    });
  });
