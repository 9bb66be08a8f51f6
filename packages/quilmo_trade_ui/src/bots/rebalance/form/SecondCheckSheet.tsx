/*
 * Shows a basket's coins and a list of figures in a sheet and turns the user's reaction into a
 * boolean. `SecondCheckSheetShow` passes the data down as props, and the buttons answer through
 * the callback of `askInSheet`: confirming gives true, cancelling gives false. A caller therefore
 * has to treat false as a refusal, whether the user cancelled or closed the sheet.
 */
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { CancelEnterCell } from '../../../kit/buttons/CancelEnterCell';
import { askInSheet } from '../../../kit/sheets/askInSheet';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import type { AppSheetHandle } from '../../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../../kit/text/Constants';
import { FigureRow } from '../../create/FigureRow';
import { EntryBars } from '../coins/EntryBars';

/**
 * `key` is the visible title of the row and also its React key, so two rows of one list must not
 * share it.
 */
export interface ConfirmationRow {
  key: string;
  value: string;
}

interface SecondCheckSheetViewProps {
  title: string;
  coins: readonly SRCoinEntry[];
  params: readonly ConfirmationRow[];
  onCancel: () => void;
  onEnter: () => void;
}

/**
 * Holds no state and doesn't close the sheet itself; it only reports which button was pressed. The
 * buttons stand outside the scroll view, so they stay in place while a long list of coins and
 * figures scrolls.
 */
export const SecondCheckSheetView = ({
  title,
  coins,
  params,
  onCancel,
  onEnter,
}: SecondCheckSheetViewProps) => (
  <View style={styles.page}>
    <SheetScrollView style={styles.scroll} contentContainerStyle={styles.content}>
      <SheetTitle title={title} />
      <EntryBars coins={coins} />
      {params.map(({ key, value }) => (
        <FigureRow key={key} title={key} value={value} isStrong />
      ))}
    </SheetScrollView>
    <CancelEnterCell onCancel={onCancel} onOK={onEnter} style={styles.buttons} />
  </View>
);

/**
 * This is the only snap point passed to the sheet, so it doesn't depend on the number of rows.
 */
const HEIGHT = 500;

/**
 * Asks the user to confirm a new basket. Emits the answer, which is false if the sheet is closed.
 */
export const SecondCheckSheetShow = (
  title: string,
  coins: readonly SRCoinEntry[],
  params: readonly ConfirmationRow[],
  appSheet: AppSheetHandle,
  _$st: Str,
): Observable<boolean> =>
  askInSheet<boolean>(
    appSheet,
    (answer) => (
      <SecondCheckSheetView
        title={title}
        coins={coins}
        params={params}
        onCancel={() => answer(false)}
        onEnter={() => answer(true)}
      />
    ),
    { whenClosed: false, snapPoints: [HEIGHT] },
  );

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
  content: { gap: 12, paddingBottom: 12 },
  buttons: { marginTop: 12, marginBottom: Constants.bottomOffset },
});
