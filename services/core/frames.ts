import type { WebSocket } from 'ws';
import type { Log } from './log';
import { Refusal } from './reply';

/** Hands on each JSON frame of a client. One that can't be read is logged and has no effect. */
export function onFrame(socket: WebSocket, log: Log, handle: (frame: unknown) => void): void {
  socket.on('message', (message) => {
    try {
      handle(JSON.parse(message.toString()));
    } catch (error) {
      if (!(error instanceof Refusal || error instanceof SyntaxError)) throw error;
      log(`frame refused: ${error.message}`);
    }
  });
}
