import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { map, type Observable } from 'rxjs';
import { askInOwnSheet, removeOwnSheet } from './ask';
import type { CommonAlertOptions } from './CommonAlertPage';
import type { OverlayHandle } from './OverlayRoot';

/** The user's answer to a question: "0" for cancelling, "1" for confirming. */
export type CommonAlertAnswer = '0' | '1';

type GivenOptions = CommonAlertOptions & { $st: Str; theme: ThemeData };

interface CommonAlertActions {
  cancelAction: () => void;
  confirmActon: () => void;
}

/** Like `askInOwnSheet`, but emits "0" or "1". */
export const commonAlertShowObserve = ({
  cancelTitle,
  confirmTitle,
  ...options
}: GivenOptions): Observable<CommonAlertAnswer> =>
  askInOwnSheet({ ...options, no: cancelTitle, yes: confirmTitle }).pipe(
    map((isConfirmed) => (isConfirmed ? '1' : '0')),
  );

/** Asks a question in its own sheet, and runs the callback of the user's answer. */
export const commonAlertShow = ({
  cancelAction,
  confirmActon,
  ...options
}: GivenOptions & CommonAlertActions): OverlayHandle => {
  const subscription = commonAlertShowObserve(options).subscribe((answer) =>
    answer === '1' ? confirmActon() : cancelAction(),
  );
  return { destroy: () => subscription.unsubscribe() };
};

/** Closes the question that is open in its own sheet, without an answer. */
export const destroy = removeOwnSheet;
