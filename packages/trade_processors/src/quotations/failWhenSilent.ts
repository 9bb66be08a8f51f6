import { Observable } from 'rxjs';

/**
 * How long the quotation service may send nothing before the app checks the connection, and how
 * long it may then take to respond.
 */
const SILENCE_TIMEOUT_MS = 4000;

export const SILENT = 'the service has fallen silent';

/**
 * Makes the stream fail when its connection no longer works: after the device has lost or changed
 * its network, a connection stays open but receives nothing. So after a silence, `requestResponse`
 * sends a request and returns whether the service has to respond to it.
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
