import {
  type AlertAction,
  AlertBaseContainer,
  type OverlayHandle,
  showOverlay,
} from '@kestrelvane/quilmo_trade_ui';
import type { ThemeData } from '@kestrelvane/ui_base';
import type { ComponentType } from 'react';
import { Observable } from 'rxjs';
import i18n from '../messages/I18nWrapper';

interface QuilmoAlertContainerProps {
  title: string;
  content: string;
  /** That of the screen when absent. */
  theme?: ThemeData;
  /** One or two; without any there are "Discard" and "Confirm". */
  actions?: readonly AlertAction[] | undefined;
  onConfirm?: (() => void) | undefined;
  onCancel?: (() => void) | undefined;
}

interface QuilmoAlertOptions extends QuilmoAlertContainerProps {
  /** Another dialog has taken the place of this one, which stays unanswered. */
  onReplaced?: () => void;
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

let open: { handle: OverlayHandle; onReplaced?: (() => void) | undefined } | undefined;

function hide(handle: unknown): void {
  if (!handle || handle !== open?.handle) return;
  open.handle.destroy();
  open = undefined;
}

function removeOpen(): void {
  const former = open;
  hide(former?.handle);
  former?.onReplaced?.();
}

function show({ actions, onConfirm, onCancel, onReplaced, ...texts }: QuilmoAlertOptions) {
  removeOpen();
  const thenHide = (callBack?: () => void) => () => {
    callBack?.();
    hide(handle);
  };
  const handle = showOverlay(
    <QuilmoAlertContainer
      {...texts}
      actions={actions?.map((action) => ({
        ...action,
        callBack: () => {
          hide(handle);
          action.callBack?.();
        },
      }))}
      onConfirm={thenHide(onConfirm)}
      onCancel={thenHide(onCancel)}
    />,
  );
  open = { handle, onReplaced };
  return handle;
}

function showComponent(Content: ComponentType<{ onClose: () => void }>): OverlayHandle {
  removeOpen();
  const handle = showOverlay(<Content onClose={() => hide(handle)} />);
  open = { handle };
  return handle;
}

/** The question above everything else. There is one at a time: the next takes its place. */
export const QuilmoAlert = { show, hide, showComponent };

/**
 * The same as a stream of one answer: "1" for "Confirm" and "" for "Discard", or the name of the
 * pressed button. Completes without an answer when another dialog takes its place.
 */
export const QuilmoAlertShow = (
  title: string,
  content: string,
  theme: ThemeData,
  names: readonly string[] = [],
): Observable<string> =>
  new Observable((subscriber) => {
    const answer = (text: string) => () => {
      subscriber.next(text);
      subscriber.complete();
    };
    show({
      title,
      content,
      theme,
      actions: names.map((name) => ({ name, callBack: answer(name) })),
      onConfirm: answer('1'),
      onCancel: answer(''),
      onReplaced: () => subscriber.complete(),
    });
  });
