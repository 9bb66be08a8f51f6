import type { Observable } from 'rxjs';
import { type CommonAlertOptions, CommonAlertPage } from './CommonAlertPage';
import { createDialogStream, type DialogControls } from './dialogStream';
import type { OverlayHandle } from './OverlayRoot';

/** "0" cancels, "1" confirms. */
export type CommonAlertAnswer = '0' | '1';

interface CommonAlertActions {
  cancelAction: () => void;
  confirmActon: () => void;
}

const commonAlerts = createDialogStream<CommonAlertAnswer>({ slidesAway: true });

const drawQuestion = (
  options: CommonAlertOptions,
  { answer, remove }: DialogControls<CommonAlertAnswer>,
) => (
  <CommonAlertPage
    {...options}
    onCancel={() => answer('0')}
    onConfirm={() => answer('1')}
    onClosed={remove}
  />
);

/**
 * The trading screens' usual question, above everything else. Dragging it away and the back key
 * cancel. Taken away by `destroy` or by the next question, it completes without an answer.
 */
export const commonAlertShowObserve = (
  options: CommonAlertOptions,
): Observable<CommonAlertAnswer> =>
  commonAlerts.show((controls) => drawQuestion(options, controls));

/** The same question with a callback for each answer. */
export const commonAlertShow = ({
  cancelAction,
  confirmActon,
  ...options
}: CommonAlertOptions & CommonAlertActions): Pick<OverlayHandle, 'destroy'> => {
  let removeThisOne = () => {};
  commonAlerts
    .show((controls) => {
      removeThisOne = controls.remove;
      return drawQuestion(options, controls);
    })
    .subscribe((answer) => (answer === '1' ? confirmActon() : cancelAction()));
  return { destroy: () => removeThisOne() };
};

/** Takes the open question away, unanswered. */
export const destroy = (): void => commonAlerts.removeOpen();
