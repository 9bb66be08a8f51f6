import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import { installHostServices } from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';

/**
 * The reply to one request. "silence" sends no response. A function creates the response from the
 * request.
 */
export type Reply =
  | 'silence'
  | { status?: number; body?: unknown }
  | ((sent: Sent) => { status?: number; body?: unknown } | Promise<{ body?: unknown }>);

interface Sent {
  path: string;
  body: Record<string, unknown>;
}

/** Starts an account service on a real HTTP server. Tests define its replies with `script`. */
export async function startScriptedService() {
  const sent: Sent[] = [];
  let replies: Reply[] = [];

  const server = createServer(async (request, response) => {
    const path = new URL(request.url ?? '', 'http://service').pathname.slice(1);
    const call = { path, body: (await json(request)) as Sent['body'] };
    sent.push(call);
    const next = replies.length > 1 ? replies.shift() : replies[0];
    if (!next || next === 'silence') return;
    const { status = 200, body = '' } = {
      status: 200,
      ...(typeof next === 'function' ? await next(call) : next),
    };
    response.writeHead(status, { 'Content-Type': 'application/json' });
    response.end(typeof body === 'string' ? body : JSON.stringify(body));
  });
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  installHostServices();

  return {
    host: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    sent,
    /** Sets the replies to the next requests. The last one is repeated. */
    script(...next: Reply[]) {
      sent.length = 0;
      replies = next;
    },
    stop() {
      server.closeAllConnections();
      server.close();
    },
  };
}

export type ScriptedService = Awaited<ReturnType<typeof startScriptedService>>;

export const done = (data: unknown): Reply => ({ body: { code: 0, data: { done: true, data } } });

export const step = (require: string[], data: object = {}, session_id = 's1'): Reply => ({
  body: { code: 0, data: { done: false, require, data, session_id } },
});

export const refused = (code: number, message = '', status = 200): Reply => ({
  status,
  body: { code, message },
});
