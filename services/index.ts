import type { IncomingMessage, ServerResponse } from 'node:http';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import { config } from './config';
import { createAppFolder } from './core/appFolder';
import { createFaults, withFaults } from './core/faults';
import { hostSettings, isServicePath } from './core/hosts';
import { createLog } from './core/log';
import { file, Refusal, type Reply, refusalCode, refuse } from './core/reply';
import { createRouter, readJson } from './core/router';
import { loadRsaKey } from './core/rsa';
import type { Services } from './core/services';
import { createSockets } from './core/sockets';
import { favourites } from './favourites';
import { icons } from './icons';
import { createLocalCalls } from './local';
import { market } from './market';
import { movePrices } from './prices';
import { push } from './push';
import { seedState } from './state';

/** A new service is a file of its own and a name here. */
const allServices: readonly ((services: Services) => void)[] = [
  config,
  icons,
  market,
  push,
  favourites,
];

export interface ServicesOptions {
  /** 0 takes any free port. */
  readonly port: number;
  /** The built app. */
  readonly appFolder?: string;
  readonly quiet?: boolean;
}

export interface RunningServices {
  readonly port: number;
  readonly address: string;
  close(): Promise<void>;
}

/** Browsers on another port (the development server) may call too. */
const crossOrigin = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, POST, DELETE',
  'Access-Control-Allow-Headers':
    'Authorization, Trade-Token, Timestamp, Signature, Content-Type, Cache-Control',
  'Access-Control-Max-Age': '600',
};

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  return Buffer.concat(chunks);
}

/** Plays all of the operator's services, and serves the built app, on one loopback port. */
export async function startServices(options: ServicesOptions): Promise<RunningServices> {
  const log = createLog(options.quiet ?? false);
  const state = seedState();
  const faults = createFaults();
  const sockets = createSockets(log, faults);
  const calls = createRouter(state);
  const uploadKey = loadRsaKey('upload');
  const betaUploadKey = loadRsaKey('upload-beta');
  for (const service of allServices) service({ calls, sockets, state, log });

  const local = createLocalCalls(state, faults, sockets);
  const app = createAppFolder(
    options.appFolder ?? fileURLToPath(new URL('../dist', import.meta.url)),
  );

  const reply = async (request: IncomingMessage): Promise<Reply | 'cut'> => {
    const { method = 'GET', url: target = '/', headers } = request;
    const requestHost = headers.host ?? '';
    const path = new URL(target, 'http://services').pathname;
    if (method === 'OPTIONS') return file('text/plain', '');
    if (path === '/host-config.js') {
      const settings = {
        ...hostSettings(requestHost),
        uploadPublicKey: uploadKey.publicKey,
        uploadPublicKeyBeta: betaUploadKey.publicKey,
      };
      return file(
        'text/javascript; charset=utf-8',
        `globalThis.kestrelvaneHost = ${JSON.stringify(settings)};\n`,
        { 'Cache-Control': 'no-store' },
      );
    }
    const sent = { method, target, headers, rawBody: await readBody(request) };
    if (path.startsWith('/local/')) {
      return local(method, path, { requestHost, body: (reader) => reader(readJson(sent), 'body') });
    }
    if (isServicePath(path)) return withFaults(faults.take(path), () => calls.run(sent));
    const page = method === 'GET' && (await app(path, String(headers['accept-encoding'])));
    return page || refuse(refusalCode.unknownPath, 'neither a service nor a file of the app');
  };

  const handle = async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const name = `${request.method} ${request.url?.split('?')[0]}`;
    const outcome = await reply(request).catch((error: unknown): Reply => {
      if (error instanceof Refusal) {
        log(`${name} refused, ${error.code}: ${error.message}`);
        return error.reply();
      }
      log(`${name} failed: ${error instanceof Error ? error.stack : error}`);
      return { ...file('text/plain', 'Internal Server Error'), status: 500 };
    });
    if (outcome === 'cut') {
      response.destroy();
      return;
    }
    response.writeHead(outcome.status, {
      ...crossOrigin,
      'Content-Length': Buffer.byteLength(outcome.body),
      ...outcome.headers,
    });
    response.end(outcome.body);
  };

  const server = createServer((request, response) => {
    handle(request, response).catch(() => response.destroy());
  });
  server.on('upgrade', sockets.upgrade);
  const port = await listen(server, options.port);
  const walk = setInterval(() => movePrices(state.prices), 1000);

  return {
    port,
    address: `http://localhost:${port}`,
    async close() {
      clearInterval(walk);
      sockets.close();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}

function listen(server: ReturnType<typeof createServer>, port: number): Promise<number> {
  return new Promise((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      const busy = error.code === 'EADDRINUSE';
      reject(busy ? new Error(`Port ${port} is busy: another program is using it.`) : error);
    });
    server.listen(port, '127.0.0.1', () => {
      const address: string | AddressInfo | null = server.address();
      resolve(address && typeof address === 'object' ? address.port : port);
    });
  });
}
