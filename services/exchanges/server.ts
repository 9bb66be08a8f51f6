import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocketServer } from 'ws';
import { ExchangeCore, ExchangeRefusal } from './core';
import type { Protocol, ProtocolResponse } from './protocol';

/**
 * What goes wrong with the next request. "lost" and "broken": the exchange carries it out, but the
 * connection drops, or the answer is an error of the server. "page" and "limit": it never arrives.
 */
export type Fault = 'lost' | 'broken' | 'page' | 'limit';

async function bodyOf(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  return Buffer.concat(chunks).toString();
}

/** In a browser the exchanges' own headers need a permission each. */
const crossOrigin = (request: IncomingMessage) => ({
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, POST, PUT, DELETE',
  'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '*',
});

/** Plays exchanges on one loopback port: each protocol under its name. */
export async function startLocalExchanges(protocols: Readonly<Record<string, Protocol>>) {
  const core = new ExchangeCore();
  const faults: Fault[] = [];
  const asked: string[] = [];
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
    asked.push(`${method} ${path}`);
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
    /** The requests so far: "GET /path". */
    asked,
    addressOf: (protocol: string) => `${address}/${protocol}`,
    socketAddressOf: (protocol: string) => `${address.replace('http', 'ws')}/${protocol}`,
    connections: () => connections,
    failNext: (...next: Fault[]) => faults.push(...next),
    recover(): void {
      faults.length = 0;
    },
    /** Drops every stream as a lost network does. */
    cutSockets(): void {
      for (const socket of sockets.clients) socket.terminate();
    },
    /** Ends every stream as an exchange that is restarted does. */
    leaveSockets(): void {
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
