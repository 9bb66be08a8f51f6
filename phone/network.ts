import { WebSocket } from 'ws';
import type { Clock } from './clock';
import { stubObject } from './stubObject';

/** The app's own time-outs don't run while the clock stands still for an answer. */
const TIMEOUT_MS = 20_000;

/** Sends an event to the app's own listeners. */
export type Emit = (event: string, body: unknown) => void;

interface Body {
  string?: string;
  base64?: string;
}

interface HttpRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  data: Body;
  responseType: string;
}

const contentOf = ({ string, base64 }: Body) =>
  string ?? (base64 === undefined ? undefined : Buffer.from(base64, 'base64'));

/** The phone's HTTP client. */
export function createHttp(clock: Clock, emit: Emit, isAndroid: boolean) {
  const aborted = new Set<number>();
  let lastId = 0;

  async function receive(id: number, { method, url, headers, data, responseType }: HttpRequest) {
    const signal = AbortSignal.timeout(TIMEOUT_MS);
    const answer = await fetch(url, { method, headers, body: contentOf(data), signal });
    const content = Buffer.from(await answer.arrayBuffer());
    if (aborted.has(id)) return;
    const answered = Object.fromEntries(answer.headers);
    emit('didReceiveNetworkResponse', [id, answer.status, answered, answer.url]);
    const text = content.toString(responseType === 'base64' ? 'base64' : 'utf8');
    emit('didReceiveNetworkData', [id, text]);
  }

  async function send(id: number, request: HttpRequest) {
    // The app first has to hear which number its request has.
    await new Promise(setImmediate);
    const failure = await receive(id, request).then(() => '', String);
    if (!aborted.has(id)) emit('didCompleteNetworkResponse', [id, failure, false]);
  }

  return stubObject({
    abortRequest: (id: number) => aborted.add(id),
    sendRequest: isAndroid
      ? (
          method: string,
          url: string,
          id: number,
          headers: [string, string][],
          data: Body,
          responseType: string,
        ) => {
          const request = { method, url, headers: Object.fromEntries(headers), data, responseType };
          clock.waitFor(send(id, request));
        }
      : (request: HttpRequest, tellId: (id: number) => void) => {
          lastId += 1;
          tellId(lastId);
          clock.waitFor(send(lastId, request));
        },
  });
}

/** The phone's websockets. */
export function createSockets(clock: Clock, emit: Emit) {
  const sockets = new Map<number, { socket: WebSocket; awaited: (() => void)[] }>();

  function connect(url: string, protocols: string[] | null, _options: object, id: number) {
    const socket = new WebSocket(url, protocols ?? [], { handshakeTimeout: TIMEOUT_MS });
    const awaited: (() => void)[] = [];
    sockets.set(id, { socket, awaited });
    clock.waitFor(new Promise<void>((resolve) => awaited.push(resolve)));

    socket.on('open', () => {
      emit('websocketOpen', { id, protocol: socket.protocol });
      awaited.shift()?.();
    });
    socket.on('message', (message: Buffer, isBinary) => {
      const data = message.toString(isBinary ? 'base64' : 'utf8');
      emit('websocketMessage', { id, type: isBinary ? 'binary' : 'text', data });
    });
    socket.on('pong', () => awaited.shift()?.());
    socket.on('error', ({ message }) => emit('websocketFailed', { id, message }));
    socket.on('close', (code, reason) => {
      emit('websocketClosed', { id, code, reason: reason.toString() });
      for (const resolve of awaited) resolve();
    });
  }

  function send(id: number, data: string | Buffer) {
    const { socket, awaited } = sockets.get(id) ?? {};
    if (socket?.readyState !== WebSocket.OPEN) return;
    socket.send(data);
    // A server answers a ping after all that it says at once to the message before.
    socket.ping();
    clock.waitFor(new Promise<void>((resolve) => awaited?.push(resolve)));
  }

  return {
    module: stubObject({
      connect,
      send: (text: string, id: number) => send(id, text),
      sendBinary: (base64: string, id: number) => send(id, Buffer.from(base64, 'base64')),
      close: (_code: number, _reason: string, id: number) => sockets.get(id)?.socket.close(),
    }),
    end() {
      for (const { socket } of sockets.values()) socket.removeAllListeners().terminate();
    },
  };
}
