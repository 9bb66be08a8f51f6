import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import type { AlertAction } from './AlertBaseActionsView';
import { askWhich } from './ask';
import { createDialogStream } from './dialogStream';

type BasicAction = Pick<AlertAction, 'name' | 'callBack'>;

interface QuilmoBasicAlertProps {
  title: string;
  content: string;
  theme: ThemeData;
  $st: Str;
  /** One or two buttons. By default there are a cancel and a confirm button. */
  actions?: readonly BasicAction[];
  onConfirm?: () => void;
  onCancel?: () => void;
}

/**
 * A plain dialog in the middle of the screen. A press on a button closes the dialog and runs the
 * action of the button.
 */
export const QuilmoBasicAlert = {
  show({ actions = [], onConfirm, onCancel, $st, ...texts }: QuilmoBasicAlertProps): void {
    const buttons =
      actions.length > 0
        ? actions
        : [
            { name: $st('button_cancel'), callBack: onCancel },
            { name: $st('trading_confirm'), callBack: onConfirm },
          ];
    askWhich(
      {
        ...texts,
        buttons: buttons.map(({ name, callBack }) => ({ text: name, answer: callBack })),
        whenClosed: onCancel,
      },
      // A new dialog replaces the open one of the same stream. With a stream of its own, this
      // dialog stays open until the user answers.
      createDialogStream(),
    ).subscribe((callBack) => callBack?.());
  },
};

/**
 * Shows a dialog like `QuilmoBasicAlert`, and emits one answer: "1" for the confirm button and ""
 * for the cancel button, or the text of the pressed button if `buttonTexts` are given.
 */
export const QuilmoBasicAlertShow = (
  title: string,
  content: string,
  theme: ThemeData,
  $st: Str,
  buttonTexts: readonly string[] = [],
): Observable<string> =>
  askWhich(
    {
      title,
      content,
      theme,
      buttons:
        buttonTexts.length > 0
          ? buttonTexts.map((text) => ({ text, answer: text }))
          : [
              { text: $st('button_cancel'), answer: '' },
              { text: $st('trading_confirm'), answer: '1' },
            ],
      whenClosed: '',
    },
    createDialogStream(),
  );
