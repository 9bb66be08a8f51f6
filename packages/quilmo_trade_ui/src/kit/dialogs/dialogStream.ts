import { type ReactNode, useEffect } from 'react';
import { Observable } from 'rxjs';
import { type OverlayHandle, showOverlay } from './OverlayRoot';

export interface DialogControls<Answer> {
  answer(value: Answer): void;
  /** Closes the dialog. If there was no answer yet, the stream completes without one. */
  remove(): void;
}

interface DialogStreamOptions {
  /**
   * Whether the dialogs are sheets. After the answer a sheet stays mounted until it has slid away
   * and calls `remove`.
   */
  slidesAway?: boolean;
}

const closeFunctions = new Set<() => void>();

/** Closes all dialogs without an answer. */
export const removeOpenDialogs = (): void => {
  for (const close of closeFunctions) close();
};

/**
 * Registers a native modal, so that `removeOpenDialogs` closes it, too. It would cover a page that
 * a notification opens.
 */
export function useCloseWithDialogs(isOpen: boolean, close: () => void): void {
  useEffect(() => {
    if (!isOpen) return;
    closeFunctions.add(close);
    return () => {
      closeFunctions.delete(close);
    };
  }, [isOpen, close]);
}

/**
 * Creates dialogs of one kind. Each subscription shows a dialog and emits one answer. A new dialog
 * replaces the open one of its kind, whose stream then completes without an answer, so that its
 * subscriber doesn't wait for ever.
 */
export const createDialogStream = ({ slidesAway = false }: DialogStreamOptions = {}) => {
  let removeCurrent: (() => void) | undefined;

  const show = <Answer>(
    render: (controls: DialogControls<Answer>) => ReactNode,
  ): Observable<Answer> =>
    new Observable((subscriber) => {
      removeCurrent?.();
      let overlay: OverlayHandle | undefined;
      let isAnswered = false;
      // Runs before the dialog's stream emits or completes, because its subscriber may then open the
      // next dialog, which must not remove this one again.
      const unregister = () => {
        closeFunctions.delete(remove);
        if (removeCurrent === remove) removeCurrent = undefined;
      };
      const remove = () => {
        overlay?.destroy();
        unregister();
        subscriber.complete();
      };
      const answer = (value: Answer) => {
        isAnswered = true;
        unregister();
        if (!slidesAway) overlay?.destroy();
        subscriber.next(value);
        subscriber.complete();
      };
      removeCurrent = remove;
      closeFunctions.add(remove);
      overlay = showOverlay(render({ answer, remove }), slidesAway ? 'sheet' : 'dialog');
      // Unsubscribing closes a dialog that has no answer yet.
      return () => {
        if (!isAnswered) remove();
      };
    });

  return { show, removeOpen: () => removeCurrent?.() };
};
