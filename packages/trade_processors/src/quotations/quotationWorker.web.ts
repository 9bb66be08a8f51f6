/*
 * Holds the WebSocket to the quotation service inside a worker. The page first posts an address,
 * which opens the socket, and then texts to send; frames are parsed, checked and throttled here
 * before they are posted back.
 */
import type { QuotationAddress, QuotationEvent } from './connectQuotations.web';
import { isQuotationFrame } from './quotationFrames';
import { throttleLatest } from './throttleLatest';

const postEvent = (event: QuotationEvent) => globalThis.postMessage(event);

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // Fails the frame check, so an unreadable text is skipped instead of throwing.
    return undefined;
  }
}

function connect({ url, tickerInterval }: QuotationAddress): WebSocket {
  const emitThrottled = throttleLatest(tickerInterval, (frame) =>
    postEvent({ type: 'frame', frame }),
  );
  const socket = new WebSocket(url);
  socket.onopen = () => postEvent({ type: 'open' });
  socket.onmessage = ({ data }) => {
    const frame = parseJson(data);
    if (isQuotationFrame(frame)) emitThrottled(frame);
  };
  socket.onclose = ({ code, reason }) => postEvent({ type: 'close', close: { code, reason } });
  return socket;
}

let socket: WebSocket | undefined;

globalThis.onmessage = ({ data }: MessageEvent<QuotationAddress | string>) => {
  // The page gets its `send` only after the "open" event; a socket that is still connecting would
  // throw here.
  if (typeof data === 'string') socket?.send(data);
  else socket = connect(data);
};
