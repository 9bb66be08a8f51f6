import type { ReconnectingSocket } from './ReconnectingSocket';

const PING_INTERVAL_MS = 30_000;

export type PingTimer = ReturnType<typeof setInterval>;

/** Keeps a stream's connection alive. For a new connection, callers first stop the old timer. */
export function startPings(
  owner: { readonly _stop: boolean },
  socket: ReconnectingSocket,
  frame: () => object,
): PingTimer {
  return setInterval(() => {
    if (!owner._stop) socket.send(JSON.stringify(frame()));
  }, PING_INTERVAL_MS);
}
