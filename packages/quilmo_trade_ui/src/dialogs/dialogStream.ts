import type { ReactNode } from 'react';
import { Observable } from 'rxjs';
import { showOverlay } from './OverlayRoot';

/**
 * Makes the streams of one kind of dialog. Each subscription shows a dialog and emits its one
 * answer. A new dialog takes the place of an open one of its kind, whose stream then completes
 * without an answer, so that whoever waits for it isn't busy for ever.
 */
export const createDialogStream = <Answer>() => {
  let closeOpenOne: (() => void) | undefined;

  return (draw: (answer: (value: Answer) => void) => ReactNode): Observable<Answer> =>
    new Observable((subscriber) => {
      closeOpenOne?.();
      const close = () => {
        overlay.destroy();
        if (closeOpenOne === close) {
          closeOpenOne = undefined;
        }
        subscriber.complete();
      };
      const overlay = showOverlay(
        draw((value) => {
          overlay.destroy();
          subscriber.next(value);
          close();
        }),
      );
      closeOpenOne = close;
    });
};
