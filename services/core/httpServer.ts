import {
  createServer,
  type IncomingMessage,
  type RequestListener,
  type Server,
  type ServerResponse,
} from 'node:http';
import type { Duplex } from 'node:stream';
import type { Log } from './log';
import { file, Refusal, type Reply } from './reply';
import type { SentRequest } from './request';
import { DescribingHeader } from './requestChecks';

interface ServeOptions {
  readonly port: number;
  readonly log: Log;
  /** Answers a request. The result "cut" drops the connection without a response. */
  reply(request: SentRequest, path: string): Promise<Reply | 'cut'>;
  upgrade(request: IncomingMessage, connection: Duplex, head: Buffer): void;
  /**
   * Passes requests whose path matches to another server, such as the development server for the
   * app's files.
   */
  readonly forward?: { matches(path: string): boolean; to: RequestListener } | undefined;
}

const allowedHeaders =
  'Authorization, Trade-Token, Timestamp, Signature, Content-Type, Cache-Control';

/**
 * Allows requests of pages at another address. The build writes the same headers into the settings
 * for the operator's nginx.
 */
export const crossOriginHeaders = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, POST, DELETE',
  'Access-Control-Allow-Headers': allowedHeaders,
  'Access-Control-Max-Age': '600',
};

/** The request's path for the log. The query is removed, since it may contain tokens. */
const pathOf = ({ url = '/' }: IncomingMessage): string => url.replace(/\?.*/s, '');

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  return Buffer.concat(chunks);
}

/**
 * Listens for connections from this computer only: anybody who reaches these services can act for
 * every user.
 */
function listen(server: Server, port: number): Promise<number> {
  return new Promise((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code === 'EADDRINUSE') {
        error.message = `Port ${port} is busy: another program is using it.`;
      }
      reject(error);
    });
    server.listen(port, '127.0.0.1', () => {
      const address = server.address();
      resolve(address && typeof address === 'object' ? address.port : port);
    });
  });
}

export async function serve({ port, log, reply, upgrade, forward }: ServeOptions) {
  const replyTo = async (request: IncomingMessage): Promise<Reply | 'cut'> => {
    const { method = 'GET', url: target = '/', headers } = request;
    if (method === 'OPTIONS') return file('text/plain', '');
    const path = pathOf(request);
    try {
      return await reply({ method, target, headers, rawBody: await readBody(request) }, path);
    } catch (error) {
      if (error instanceof Refusal) {
        log(`${method} ${path} refused, ${error.code}: ${error.message}`);
        return error.reply();
      }
      log(`${method} ${path} failed: ${error instanceof Error ? error.stack : error}`);
      return { ...file('text/plain', 'Internal Server Error'), status: 500 };
    }
  };

  const handle = async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const outcome = await replyTo(request);
    if (outcome === 'cut') {
      response.destroy();
      return;
    }
    response.writeHead(outcome.status, {
      ...crossOriginHeaders,
      'Access-Control-Allow-Headers': [allowedHeaders, ...Object.values(DescribingHeader)].join(),
      'Content-Length': Buffer.byteLength(outcome.body),
      ...outcome.headers,
    });
    if (outcome.dropsConnection) response.write(' ', () => response.destroy());
    else response.end(outcome.body);
  };

  const server = createServer((request, response) => {
    if (forward?.matches(pathOf(request))) return forward.to(request, response);
    handle(request, response).catch(() => response.destroy());
  });
  server.on('upgrade', upgrade);
  return {
    port: await listen(server, port),
    async close(): Promise<void> {
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
