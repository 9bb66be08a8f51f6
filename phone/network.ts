/*
 * Performs HTTP requests with `fetch` and WebSocket connections with `ws`, and answers the app
 * through `emit`. Work that awaits a server goes to `clock.waitFor` as a promise, which settles
 * once the answer, a failure or the end of the connection is known. The HTTP functions share a set
 * of aborted ids, the socket functions a map from id to connection.
 */
import { WebSocket } from 'ws';
import type { Clock } from './clock';
import { stubObject } from './stubObject';

/**
 * The simulated phone ends a request after this time: the app's own timeouts don't run while the
 * clock waits for a response.
 */
const TIMEOUT_MS = 20_000;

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

/**
 * `string` wins if both are set; with neither, the request has no body.
 */
const contentOf = ({ string, base64 }: Body) =>
  string ?? (base64 === undefined ? undefined : Buffer.from(base64, 'base64'));

export function createHttp(clock: Clock, emit: Emit, isAndroid: boolean) {
  const aborted = new Set<number>();
  let lastId = 0;

  async function receive(id: number, { method, url, headers, data, responseType }: HttpRequest) {
    // The limit spans the download of the body as well, not just the wait for the headers.
    const signal = AbortSignal.timeout(TIMEOUT_MS);
    const response = await fetch(url, { method, headers, body: contentOf(data), signal });
    const content = Buffer.from(await response.arrayBuffer());
    // Checked after the last `await`, so that an abort during the download still counts. Aborting
    // only silences the events: the fetch itself runs on.
    if (aborted.has(id)) return;
    const responseHeaders = Object.fromEntries(response.headers);
    emit('didReceiveNetworkResponse', [id, response.status, responseHeaders, response.url]);
    const text = content.toString(responseType === 'base64' ? 'base64' : 'utf8');
    emit('didReceiveNetworkData', [id, text]);
  }

  async function send(id: number, request: HttpRequest) {
    // Waits until the app has received the id of its request, without which it couldn't match the
    // response.
    await new Promise(setImmediate);
    // A rejection becomes its text, such as "TypeError: fetch failed", so a failed request still
    // ends with the completion event below.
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
          // Android passes headers as pairs: [['Accept', 'text/html']] becomes { Accept:
          // 'text/html' }. If a name occurs twice, the last value stays.
          const request = { method, url, headers: Object.fromEntries(headers), data, responseType };
          clock.waitFor(send(id, request));
        }
      : (request: HttpRequest, onId: (id: number) => void) => {
          lastId += 1;
          onId(lastId);
          clock.waitFor(send(lastId, request));
        },
  });
}

export function createSockets(clock: Clock, emit: Emit) {
  // `awaited` is a queue, oldest first: one entry for the handshake, then one for each ping.
  // `open` and each `pong` release one entry, so every ping needs exactly one push.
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
    // Without a listener, Node would throw the error. The waits end in the `close` event that
    // follows.
    socket.on('error', ({ message }) => emit('websocketFailed', { id, message }));
    socket.on('close', (code, reason) => {
      emit('websocketClosed', { id, code, reason: reason.toString() });
      for (const resolve of awaited) resolve();
    });
  }

  function send(id: number, data: string | Buffer) {
    const { socket, awaited } = sockets.get(id) ?? {};
    // Drops a message for an unknown id or a socket that isn't open, before it could queue a wait
    // that no pong would end.
    if (socket?.readyState !== WebSocket.OPEN) return;
    socket.send(data);
    // The server's pong arrives after every message that it sends at once in response: the clock
    // waits for the pong.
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
      // Listeners go first, so that terminating emits no `websocketClosed` to the app.
      for (const { socket } of sockets.values()) socket.removeAllListeners().terminate();
    },
  };
}
