import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { Observable } from 'rxjs';
import type { AlertAction } from './AlertBaseActionsView';
import { AlertBaseContainer } from './AlertBaseContainer';
import { showOverlay } from './OverlayRoot';

type BasicAction = Pick<AlertAction, 'name' | 'callBack'>;

interface QuilmoBasicAlertProps {
  title: string;
  content: string;
  theme: ThemeData;
  $st: Str;
  /** One or two; without any there are a cancel and a confirm button. */
  actions?: readonly BasicAction[];
  onConfirm?: () => void;
  onCancel?: () => void;
}

export const QuilmoBasicAlertContainer = ({
  actions = [],
  onConfirm,
  onCancel,
  $st,
  ...props
}: QuilmoBasicAlertProps) => (
  <AlertBaseContainer
    {...props}
    actions={
      actions.length > 0
        ? actions
        : [
            { name: $st('button_cancel'), callBack: onCancel },
            { name: $st('trading_confirm'), callBack: onConfirm },
          ]
    }
    onCancel={onCancel}
  />
);

/** A plain question in the middle of the screen. A press takes it away and runs its action. */
export const QuilmoBasicAlert = {
  show({ actions, onConfirm, onCancel, ...props }: QuilmoBasicAlertProps): void {
    const closing = (callBack?: () => void) => () => {
      alert.destroy();
      callBack?.();
    };
    const alert = showOverlay(
      <QuilmoBasicAlertContainer
        {...props}
        actions={actions?.map(({ name, callBack }) => ({ name, callBack: closing(callBack) }))}
        onConfirm={closing(onConfirm)}
        onCancel={closing(onCancel)}
      />,
    );
  },
};

/**
 * The same as a stream of one answer: "1" for the confirm button and "" for the cancel button, or
 * the text of the pressed one of the given buttons.
 */
export const QuilmoBasicAlertShow = (
  title: string,
  content: string,
  theme: ThemeData,
  $st: Str,
  buttonTexts?: readonly string[],
): Observable<string> =>
  new Observable((subscriber) => {
    const answer = (text: string) => () => {
      subscriber.next(text);
      subscriber.complete();
    };
    QuilmoBasicAlert.show({
      title,
      content,
      theme,
      $st,
      actions: buttonTexts?.map((name) => ({ name, callBack: answer(name) })),
      onConfirm: answer('1'),
      onCancel: answer(''),
    });
  });
