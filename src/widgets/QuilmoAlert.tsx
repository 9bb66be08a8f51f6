import {
  type AlertAction,
  AlertBaseContainer,
  askInDialog,
  createDialogStream,
} from '@kestrelvane/quilmo_trade_ui';
import type { ThemeData } from '@kestrelvane/ui_base';
import type { ComponentType } from 'react';
import { Observable, Subscription } from 'rxjs';
import i18n from '../messages/I18nWrapper';

interface QuilmoAlertContainerProps {
  title: string;
  content: string;
  /** The theme of the dialog; by default that of the app. */
  theme?: ThemeData;
  /** The one or two buttons of the dialog; "Discard" and "Confirm" by default. */
  actions?: readonly AlertAction[];
  onConfirm?: (() => void) | undefined;
  onCancel?: (() => void) | undefined;
}

export const QuilmoAlertContainer = ({
  actions,
  onConfirm,
  onCancel,
  ...texts
}: QuilmoAlertContainerProps) => (
  <AlertBaseContainer
    {...texts}
    actions={
      actions?.length
        ? actions
        : [
            { name: i18n.strings('trading_discard'), callBack: onCancel },
            { name: i18n.strings('trading_confirm'), callBack: onConfirm },
          ]
    }
    onCancel={onCancel}
  />
);

const alerts = createDialogStream();

const show = ({ actions, onConfirm, onCancel, ...texts }: QuilmoAlertContainerProps) =>
  askInDialog<(() => void) | undefined>(
    (answer) => (
      <QuilmoAlertContainer
        {...texts}
        actions={actions?.map((action) => ({ ...action, callBack: () => answer(action.callBack) }))}
        onConfirm={() => answer(onConfirm)}
        onCancel={() => answer(onCancel)}
      />
    ),
    alerts,
  ).subscribe((callBack) => callBack?.());

const showComponent = (Content: ComponentType<{ onClose: () => void }>) =>
  askInDialog<void>((answer) => <Content onClose={() => answer()} />, alerts).subscribe();

function hide(handle: unknown): void {
  if (handle instanceof Subscription) handle.unsubscribe();
}

/** A modal dialog. Only one is open at a time: a new one replaces it. */
export const QuilmoAlert = { show, hide, showComponent };

/**
 * Opens a `QuilmoAlert` on subscription, and emits the user's answer: "1" for "Confirm", "" for
 * "Discard", or the name of the pressed button. Completes without an answer when another dialog
 * replaces this one.
 */
export const QuilmoAlertShow = (
  title: string,
  content: string,
  theme: ThemeData,
  names: readonly string[] = [],
): Observable<string> =>
  new Observable((subscriber) => {
    const answer = (text: string) => () => subscriber.next(text);
    show({
      title,
      content,
      theme,
      actions: names.map((name) => ({ name, callBack: answer(name) })),
      onConfirm: answer('1'),
      onCancel: answer(''),
    }).add(() => subscriber.complete());
  });
