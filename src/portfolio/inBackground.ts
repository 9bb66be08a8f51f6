import { defer, Observable, take } from 'rxjs';

/**
 * How many background requests run at the same time. A browser opens six connections to a server:
 * the others stay free for what the user does.
 */
const MAX_RUNNING = 4;

let runningCount = 0;
/** Starts the waiting requests, the oldest first. */
const waitingStarts = new Set<() => void>();

function startWaiting(): void {
  for (const start of waitingStarts) {
    if (runningCount >= MAX_RUNNING) return;
    waitingStarts.delete(start);
    runningCount += 1;
    start();
  }
}

/**
 * Sends a request that no user waits for, as soon as fewer than four others are running.
 * Unsubscribing before that drops the request.
 */
export const inBackground = <T>(request: () => Observable<T>): Observable<T> =>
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
