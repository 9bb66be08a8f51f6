/*
 * Puts a `CommonAlertBody` into an existing sheet and returns the answer as an observable: `'1'`
 * for confirming, `'0'` for cancelling. `whenClosed` uses the same `'0'`, so subscribers can't
 * tell the cancel button from a closed sheet. The language and theme are passed in because this is
 * a plain function, which can't call hooks.
 */
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import type { Observable } from 'rxjs';
import { askInSheet } from '../sheets/askInSheet';
import type { SnapPoint } from '../sheets/ModalSheet';
import type { AppSheetHandle } from '../sheets/StackBottomSheetContext';
import { CommonAlertBody } from './CommonAlertBody';
import type { CommonAlertAnswer } from './commonAlert';

/**
 * Asks a question in the sheet of the trading screens. Closing the sheet without an answer counts
 * as cancelling.
 */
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
  askInSheet<CommonAlertAnswer>(
    sheet,
    (answer) => (
      <CommonAlertBody
        title={title}
        content={content}
        cancelTitle={cancelTitle}
        confirmTitle={confirmTitle}
        $st={$st}
        theme={theme}
        onCancel={() => answer('0')}
        onConfirm={() => answer('1')}
        buttonsStyle={styles.buttons}
      />
    ),
    { whenClosed: '0', snapPoints },
  );

/**
 * Merged over the body's own button style: the bottom padding becomes 90 instead of 20, and the
 * buttons sit at the lower end of their area.
 */
const styles = StyleSheet.create({
  buttons: { alignItems: 'flex-end', paddingBottom: 90 },
});
