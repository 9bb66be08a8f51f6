import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocketServer } from 'ws';
import { ExchangeCore, ExchangeRefusal } from './exchangeCore';
import type { Protocol, ProtocolResponse } from './protocol';

/**
 * What goes wrong with the next request. With "lost" and "broken", the exchange carries the request
 * out, but then drops the connection or responds with a server error. With "page" and "limit", it
 * doesn't carry the request out, and responds with a web page or with its error for too many
 * requests.
 */
export type Fault = 'lost' | 'broken' | 'page' | 'limit';

async function bodyOf(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  return Buffer.concat(chunks).toString();
}

/**
 * Allows all headers that a browser wants to send: each exchange has headers of its own, and
 * browsers send only those that the server allows.
 */
const crossOrigin = (request: IncomingMessage) => ({
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, POST, PUT, DELETE',
  'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '*',
});

/**
 * Simulates several exchanges on one local port. The first part of a request's path names the
 * exchange.
 */
export async function startLocalExchanges(protocols: Readonly<Record<string, Protocol>>) {
  const core = new ExchangeCore();
  const faults: Fault[] = [];
  const requests: string[] = [];
  let address = '';

  const answer = (
    protocol: Protocol,
    request: Parameters<Protocol['answer']>[0],
    fault?: Fault,
  ): ProtocolResponse => {
    if (fault === 'page') return { body: '<html>One moment please</html>' };
    try {
      if (fault === 'limit') throw new ExchangeRefusal('limit');
      const body = protocol.answer(request, core);
      return fault === 'broken' ? { status: 500, body: 'Internal Server Error' } : { body };
    } catch (error) {
      if (error instanceof ExchangeRefusal) return protocol.refuse(error);
      return { status: 404, body: String(error) };
    }
  };

  const server = createServer(async (incoming, response) => {
    const { method = 'GET', url = '/', headers } = incoming;
    if (method === 'OPTIONS') {
      response.writeHead(204, crossOrigin(incoming)).end();
      return;
    }
    const [, name = '', path = '/', search = ''] = /^\/([^/?]*)(\/[^?]*)?\??(.*)$/s.exec(url) ?? [];
    const protocol = protocols[name];
    const body = await bodyOf(incoming);
    requests.push(`${method} ${path}`);
    const fault = faults.shift();
    const reply = protocol
      ? answer(
          protocol,
          {
            method,
            path,
            search,
            query: new URLSearchParams(search),
            headers,
            body,
            url: address + url,
          },
          fault,
        )
      : { status: 404, body: 'no such exchange' };
    if (fault === 'lost') {
      response.destroy();
      return;
    }
    const text = typeof reply.body === 'string' ? reply.body : JSON.stringify(reply.body);
    response
      .writeHead(reply.status ?? 200, {
        'Content-Type': 'application/json',
        ...crossOrigin(incoming),
      })
      .end(text);
  });

  const sockets = new WebSocketServer({ server });
  let connections = 0;
  sockets.on('connection', (socket, { url = '/' }) => {
    connections += 1;
    const [, name = '', path = '/'] = /^\/([^/?]*)(.*)$/s.exec(url) ?? [];
    const protocol = protocols[name];
    if (protocol?.connect) protocol.connect(socket, path, core);
    else socket.close();
  });

  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  return {
    core,
    /** All requests so far, as "GET /path". */
    requests,
    addressOf: (protocol: string) => `${address}/${protocol}`,
    socketAddressOf: (protocol: string) => `${address.replace('http', 'ws')}/${protocol}`,
    connections: () => connections,
    failNext: (...next: Fault[]) => faults.push(...next),
    recover(): void {
      faults.length = 0;
    },
    /** Drops all WebSockets without a close frame, like a lost network. */
    cutSockets(): void {
      for (const socket of sockets.clients) socket.terminate();
    },
    /** Closes all WebSockets properly, like an exchange that restarts. */
    closeSockets(): void {
      for (const socket of sockets.clients) socket.close(1000);
    },
    async close(): Promise<void> {
      for (const socket of sockets.clients) socket.terminate();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}

export type LocalExchanges = Awaited<ReturnType<typeof startLocalExchanges>>;
