/*
 * Turns a question in a bottom sheet into a stream of one answer. Nothing is shown until someone
 * subscribes, and each subscription presents the sheet anew. The buttons and the sheet's close
 * callback all lead to the same function, which emits '1' for confirm or '0' otherwise and then
 * completes.
 */
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Observable } from 'rxjs';
import type { SnapPoint } from '../sheets/ModalSheet';
import { type AppSheetHandle, StackBottomSheetType } from '../sheets/StackBottomSheetContext';
import { CommonAlertBody } from './CommonAlertBody';
import type { CommonAlertAnswer } from './commonAlert';

/** The usual question in the sheet of the trading screens. Any close without an answer cancels. */
export const CommonAlertSheet = (
  sheet: AppSheetHandle,
  title: string,
  content: string,
  $st: Str,
  theme: ThemeData,
  cancelTitle?: string,
  confirmTitle?: string,
  snapPoints?: SnapPoint[],
): Observable<CommonAlertAnswer> =>
  new Observable((subscriber) => {
    // The first call wins: once complete() has run, RxJS drops later values, so a close callback
    // that comes after a confirm adds no '0'.
    const end = (answer: CommonAlertAnswer) => {
      subscriber.next(answer);
      subscriber.complete();
    };
    const closing = (answer: CommonAlertAnswer) => () => {
      sheet.dismissAll();
      end(answer);
    };
    sheet.present(
      StackBottomSheetType.custom,
      <CommonAlertBody
        title={title}
        content={content}
        cancelTitle={cancelTitle}
        confirmTitle={confirmTitle}
        $st={$st}
        theme={theme}
        onCancel={closing('0')}
        onConfirm={closing('1')}
        buttonsStyle={styles.buttons}
      />,
      snapPoints,
      undefined,
      () => end('0'),
    );
  });

const styles = StyleSheet.create({
  buttons: { alignItems: 'flex-end', paddingBottom: 90 },
});
