import { closeText, type SocketClose } from '@kestrelvane/trade_lib';
import { Observable } from 'rxjs';
import type { QuotationObservers } from './connectQuotations';
import type { QuotationFrame } from './quotationFrames';

/**
 * The first message to the worker that connects to the quotation service. Each later message is a
 * text that the worker sends to the service.
 */
export interface QuotationAddress {
  url: string;
  tickerInterval?: number;
}

/** WebSocket close code of a connection that the app closed. */
const NORMAL_CLOSE = 1000;

/** A message from the worker that is connected to the quotation service. */
export type QuotationEvent =
  | { type: 'open' }
  | { type: 'frame'; frame: QuotationFrame }
  | { type: 'close'; close: SocketClose };

/**
 * In browsers the connection runs in a worker: however fast prices arrive, the page's own thread only
 * handles those that it will show.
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
    const handleClose = (close: SocketClose) => {
      if (isClosed) return;
      isClosed = true;
      onClose?.(close);
      subscriber.error(closeText(close));
    };
    worker.onmessage = ({ data: event }: MessageEvent<QuotationEvent>) => {
      if (event.type === 'frame') subscriber.next(event.frame);
      else if (event.type === 'close') handleClose(event.close);
      else onOpen?.({ send: (text) => worker.postMessage(text) });
    };
    worker.onerror = ({ message }) => handleClose({ message });
    worker.postMessage({ url, tickerInterval } satisfies QuotationAddress);
    return () => {
      worker.terminate();
      handleClose({ code: NORMAL_CLOSE });
    };
  });
