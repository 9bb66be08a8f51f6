import { defer, Observable, take } from 'rxjs';

/**
 * Returns a function that sends a request as soon as fewer than `maxRunning` others are running.
 * Unsubscribing before that drops the request.
 */
function createTurns(maxRunning: number) {
  let runningCount = 0;
  /** Functions that start the waiting requests, the oldest first. */
  const waitingStarts = new Set<() => void>();

  function startWaiting(): void {
    for (const start of waitingStarts) {
      if (runningCount >= maxRunning) return;
      waitingStarts.delete(start);
      runningCount += 1;
      start();
    }
  }

  return <T>(request: () => Observable<T>): Observable<T> =>
    new Observable((subscriber) => {
      const start = () => {
        defer(request).pipe(take(1)).subscribe(subscriber);
        subscriber.add(() => {
          runningCount -= 1;
          startWaiting();
        });
      };
      waitingStarts.add(start);
      subscriber.add(() => waitingStarts.delete(start));
      startWaiting();
    });
}

/**
 * Sends one of many requests, as soon as fewer than six others are running. A browser opens six
 * connections to a server and lets all other requests wait: there, they could time out before they
 * are sent, and would delay what the user does.
 */
export const inTurn = createTurns(6);

const inBackgroundTurn = createTurns(4);

/** `inTurn` for a request that no user waits for. At most four of them are in the way of others. */
export const inBackground = <T>(request: () => Observable<T>): Observable<T> =>
  inBackgroundTurn(() => inTurn(request));
