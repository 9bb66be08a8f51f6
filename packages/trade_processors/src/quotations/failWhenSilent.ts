import { Observable } from 'rxjs';

/** How long the service may take to answer. */
const SILENCE_TIMEOUT_MS = 4000;

export const SILENT = 'the service has fallen silent';

/**
 * When a network is lost, or exchanged for another, nobody tells its connections: they stay open
 * and bring nothing more. So after a silence `ask` makes the service speak, and says whether an
 * answer is due. The stream fails when even that brings none.
 */
export const failWhenSilent = <T>(frames: Observable<T>, ask: () => boolean): Observable<T> =>
  new Observable((subscriber) => {
    let isAnswerDue: boolean;
    let timer: ReturnType<typeof setInterval> | undefined;
    const check = () => {
      if (isAnswerDue) subscriber.error(SILENT);
      else isAnswerDue = ask();
    };
    const beginAnew = () => {
      clearInterval(timer);
      isAnswerDue = false;
      timer = setInterval(check, SILENCE_TIMEOUT_MS);
    };

    beginAnew();
    const listening = frames.subscribe({
      next: (frame) => {
        beginAnew();
        subscriber.next(frame);
      },
      error: (error) => subscriber.error(error),
    });
    return () => {
      clearInterval(timer);
      listening.unsubscribe();
    };
  });
