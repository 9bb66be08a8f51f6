import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { map, type Observable } from 'rxjs';
import { askInOwnSheet, removeOwnSheet } from './ask';
import type { CommonAlertOptions } from './CommonAlertPage';
import type { OverlayHandle } from './OverlayRoot';

/** "0" cancels, "1" confirms. */
export type CommonAlertAnswer = '0' | '1';

type GivenOptions = CommonAlertOptions & { $st: Str; theme: ThemeData };

interface CommonAlertActions {
  cancelAction: () => void;
  confirmActon: () => void;
}

/** `askInOwnSheet`, with its answer as a text. */
export const commonAlertShowObserve = ({
  cancelTitle,
  confirmTitle,
  ...options
}: GivenOptions): Observable<CommonAlertAnswer> =>
  askInOwnSheet({ ...options, no: cancelTitle, yes: confirmTitle }).pipe(
    map((isConfirmed) => (isConfirmed ? '1' : '0')),
  );

/** The same question with a callback for each answer. */
export const commonAlertShow = ({
  cancelAction,
  confirmActon,
  ...options
}: GivenOptions & CommonAlertActions): OverlayHandle => {
  const question = commonAlertShowObserve(options).subscribe((answer) =>
    answer === '1' ? confirmActon() : cancelAction(),
  );
  return { destroy: () => question.unsubscribe() };
};

/** Takes the open question away, unanswered. */
export const destroy = removeOwnSheet;
