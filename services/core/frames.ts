import type { WebSocket } from 'ws';
import type { Log } from './log';
import { Refusal } from './reply';

/** Calls `handle` with each JSON frame of a client. Invalid frames are only logged. */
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
