import { type ReactNode, useEffect } from 'react';
import { Observable } from 'rxjs';
import { type OverlayHandle, showOverlay } from './OverlayRoot';

export interface DialogControls<Answer> {
  answer(value: Answer): void;
  /** Takes the dialog off the screen. Unless it has been answered, nobody hears of an answer. */
  remove(): void;
}

interface DialogStreamOptions {
  /** For sheets: an answered one stays until its own `remove`, to slide out of sight first. */
  slidesAway?: boolean;
}

/** Takes each open dialog of any kind off the screen. */
const open = new Set<() => void>();

/** Takes all questions off the screen, unanswered. */
export const removeOpenDialogs = (): void => {
  for (const remove of open) remove();
};

/** For a native modal, which would lie above whatever page comes up while it is open. */
export function useRemovedWithDialogs(isOpen: boolean, close: () => void): void {
  useEffect(() => {
    if (!isOpen) return;
    open.add(close);
    return () => {
      open.delete(close);
    };
  }, [isOpen, close]);
}

/**
 * Makes the streams of one kind of dialog. Each subscription shows a dialog and emits its one
 * answer. A new dialog takes the place of an open one of its kind, whose stream then completes
 * without an answer, so that whoever waits for it isn't busy for ever.
 */
export const createDialogStream = ({ slidesAway = false }: DialogStreamOptions = {}) => {
  let removeOpenOne: (() => void) | undefined;

  const show = <Answer>(
    draw: (controls: DialogControls<Answer>) => ReactNode,
  ): Observable<Answer> =>
    new Observable((subscriber) => {
      removeOpenOne?.();
      let overlay: OverlayHandle | undefined;
      let isAnswered = false;
      const remove = () => {
        overlay?.destroy();
        open.delete(remove);
        if (removeOpenOne === remove) {
          removeOpenOne = undefined;
        }
        subscriber.complete();
      };
      const answer = (value: Answer) => {
        isAnswered = true;
        open.delete(remove);
        // Before anybody hears the answer: it may bring up the next dialog.
        if (removeOpenOne === remove) {
          removeOpenOne = undefined;
        }
        if (!slidesAway) {
          overlay?.destroy();
        }
        subscriber.next(value);
        subscriber.complete();
      };
      removeOpenOne = remove;
      open.add(remove);
      overlay = showOverlay(draw({ answer, remove }), slidesAway ? 'sheet' : 'dialog');
      // Nobody waits for an answer any more.
      return () => {
        if (!isAnswered) remove();
      };
    });

  return { show, removeOpen: () => removeOpenOne?.() };
};
