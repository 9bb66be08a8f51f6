import { Observable } from 'rxjs';

/** How long the service may take to respond. */
const SILENCE_TIMEOUT_MS = 4000;

export const SILENT = 'the service has fallen silent';

/**
 * When the device loses its network or changes to another one, connections stay open but receive
 * nothing more. So after a silence, `requestResponse` sends a request and returns whether the service
 * has to respond. The stream fails when a due response doesn't arrive.
 */
export const failWhenSilent = <T>(
  frames: Observable<T>,
  requestResponse: () => boolean,
): Observable<T> =>
  new Observable((subscriber) => {
    let isResponseDue: boolean;
    let timer: ReturnType<typeof setInterval> | undefined;
    const check = () => {
      if (isResponseDue) subscriber.error(SILENT);
      else isResponseDue = requestResponse();
    };
    const restartTimer = () => {
      clearInterval(timer);
      isResponseDue = false;
      timer = setInterval(check, SILENCE_TIMEOUT_MS);
    };

    restartTimer();
    const subscription = frames.subscribe({
      next: (frame) => {
        restartTimer();
        subscriber.next(frame);
      },
      error: (error) => subscriber.error(error),
    });
    return () => {
      clearInterval(timer);
      subscription.unsubscribe();
    };
  });
