import type { QuotationAddress, QuotationEvent } from './connectQuotations.web';
import { isQuotationFrame } from './quotationFrames';
import { throttleLatest } from './throttleLatest';

const tell = (news: QuotationEvent) => globalThis.postMessage(news);

function read(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function connect({ url, tickerInterval }: QuotationAddress): WebSocket {
  const take = throttleLatest(tickerInterval, (frame) => tell({ type: 'frame', frame }));
  const socket = new WebSocket(url);
  socket.onopen = () => tell({ type: 'open' });
  socket.onmessage = ({ data }) => {
    const frame = read(data);
    if (isQuotationFrame(frame)) take(frame);
  };
  socket.onclose = ({ code, reason }) => tell({ type: 'close', close: { code, reason } });
  return socket;
}

let socket: WebSocket | undefined;

globalThis.onmessage = ({ data }: MessageEvent<QuotationAddress | string>) => {
  if (typeof data === 'string') socket?.send(data);
  else socket = connect(data);
};
