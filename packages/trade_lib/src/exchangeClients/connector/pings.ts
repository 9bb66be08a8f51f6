import type { ReconnectingSocket } from './ReconnectingSocket';

const PING_INTERVAL_MS = 30_000;

export type PingTimer = ReturnType<typeof setInterval>;

/**
 * Sends a frame every 30 seconds, so that the exchange keeps a stream's connection open. Callers
 * must stop the timer of the old connection first.
 */
export function startPings(
  owner: { readonly _stop: boolean },
  socket: ReconnectingSocket,
  frame: () => object,
): PingTimer {
  return setInterval(() => {
    if (!owner._stop) socket.send(JSON.stringify(frame()));
  }, PING_INTERVAL_MS);
}
