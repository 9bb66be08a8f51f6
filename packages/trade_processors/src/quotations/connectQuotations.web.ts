import { closeText, type SocketClose } from '@kestrelvane/trade_lib';
import { Observable } from 'rxjs';
import type { QuotationObservers } from './connectQuotations';
import type { QuotationFrame } from './quotationFrames';

/** What the worker is told first; every later message is a text for the service. */
export interface QuotationAddress {
  url: string;
  tickerInterval?: number;
}

/** What the app has ended itself. */
const NORMAL_CLOSE = 1000;

export type QuotationEvent =
  | { type: 'open' }
  | { type: 'frame'; frame: QuotationFrame }
  | { type: 'close'; close: SocketClose };

/**
 * A browser gives the connection a thread of its own: however fast prices come, the page has only
 * to do with those that it will show.
 */
export const connectQuotations = (
  url: string,
  { tickerInterval, onOpen, onClose }: QuotationObservers,
): Observable<QuotationFrame> =>
  new Observable((subscriber) => {
    const worker = new Worker(new URL('./quotationWorker.web.ts', import.meta.url), {
      type: 'module',
    });
    let isClosed = false;
    const end = (close: SocketClose) => {
      if (isClosed) return;
      isClosed = true;
      onClose?.(close);
      subscriber.error(closeText(close));
    };
    worker.onmessage = ({ data: news }: MessageEvent<QuotationEvent>) => {
      if (news.type === 'frame') subscriber.next(news.frame);
      else if (news.type === 'close') end(news.close);
      else onOpen?.({ send: (text) => worker.postMessage(text) });
    };
    worker.onerror = ({ message }) => end({ message });
    worker.postMessage({ url, tickerInterval } satisfies QuotationAddress);
    return () => {
      worker.terminate();
      end({ code: NORMAL_CLOSE });
    };
  });
