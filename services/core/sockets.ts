import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Faults } from './faults';
import { pathOf, type SocketHost } from './hosts';
import type { Log } from './log';
import { Refusal, refusalCode, refuse } from './reply';

/**
 * Decides on a new connection: rejects it with `refuse`, or returns the function that handles the
 * open socket.
 */
type Admit = (query: URLSearchParams) => (socket: WebSocket) => void;

export type Sockets = ReturnType<typeof createSockets>;

export function createSockets(log: Log, faults: Faults) {
  const server = new WebSocketServer({ noServer: true });
  const endpoints = new Map<string, Admit>();
  const open = new Map<WebSocket, string>();

  const socketsAt = (path: string) =>
    [...open].filter(([, at]) => new RegExp(path).test(at)).map(([socket]) => socket);

  return {
    on(host: SocketHost, path: string, admit: Admit): void {
      endpoints.set(pathOf(host) + path, admit);
    },

    upgrade(request: IncomingMessage, connection: Duplex, head: Buffer): void {
      const [pathname = '', query] = (request.url ?? '').split('?');
      connection.on('error', () => connection.destroy());
      try {
        if (faults.take(pathname).length > 0) {
          connection.destroy();
          return;
        }
        const admit =
          endpoints.get(pathname) ?? refuse(refusalCode.unknownPath, 'no socket has this path');
        const start = admit(new URLSearchParams(query));
        server.handleUpgrade(request, connection, head, (socket) => {
          open.set(socket, pathname);
          socket.on('close', () => open.delete(socket));
          socket.on('error', () => socket.terminate());
          start(socket);
        });
      } catch (error) {
        const reason = error instanceof Refusal ? error.message : String(error);
        log(`socket ${pathname} refused: ${reason}`);
        connection.end('HTTP/1.1 401 Unauthorized\r\nConnection: close\r\n\r\n');
      }
    },

    /** Drops connections as a lost network does: without a closing frame. */
    cut(path: string): void {
      for (const socket of socketsAt(path)) socket.terminate();
    },

    /** Closes connections properly, as a service that is restarted does. */
    closeCleanly(path: string): void {
      for (const socket of socketsAt(path)) socket.close(1000);
    },

    /** Sends a text unchanged to all clients of a path. Tests also send invalid frames with it. */
    send(path: string, text: string): void {
      for (const socket of socketsAt(path)) socket.send(text);
    },

    close(): void {
      for (const socket of open.keys()) socket.terminate();
      server.close();
    },
  };
}
