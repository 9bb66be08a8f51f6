/*
 * Asks the user to confirm an order: a sheet lists labelled figures and an optional description
 * above a cancel and a confirm button. `SecondCheckSheetWithDescShow` hands this content to
 * `askInSheet` and turns each button into an answer, which the caller receives through the
 * returned observable.
 */
import { type Str, useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { CancelEnterCell } from '../buttons/CancelEnterCell';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { askInSheet } from './askInSheet';
import { SheetScrollView } from './SheetScrollView';
import type { AppSheetHandle } from './StackBottomSheetContext';

/**
 * `key` is the visible label and also the React key of its row, so it has to be unique within one
 * sheet.
 */
interface SheetFigure {
  key: string;
  value: string;
}

interface SecondCheckSheetWithDescProps {
  title: string;
  params: readonly SheetFigure[];
  /**
   * Left out, along with its margin, when it is missing or empty.
   */
  desc?: string;
  onCancel: () => void;
  onEnter: () => void;
  /** The two button texts are ignored: the buttons always have the same texts. */
  cancelText?: string;
  enterText?: string;
}

/**
 * Only draws the content and passes presses on. Closing the sheet is up to whoever provides the
 * two callbacks.
 */
export const SecondCheckSheetWithDesc = ({
  title,
  params,
  desc,
  onCancel,
  onEnter,
}: SecondCheckSheetWithDescProps) => {
  const { text } = useColours();
  // Label and value share this style; the value adds its own alignment to it.
  const figure = [styles.figure, { color: text }];
  return (
    <SheetScrollView contentContainerStyle={styles.content}>
      <PText role="heading" style={[styles.title, { color: text }]}>
        {title}
      </PText>
      {params.map(({ key, value }) => (
        <View key={key} style={styles.row}>
          <PText style={figure}>{key}</PText>
          <PText style={[figure, styles.value]}>{value}</PText>
        </View>
      ))}
      {desc ? <PText style={[styles.desc, { color: text }]}>{desc}</PText> : null}
      <CancelEnterCell onCancel={onCancel} onOK={onEnter} style={styles.buttons} />
    </SheetScrollView>
  );
};

/**
 * The sheet's only resting height, whatever the number of figures. Longer content scrolls within
 * it.
 */
const HEIGHT = 450;

/**
 * Shows the figures of an order in a sheet. Emits whether the user confirms. Dragging the sheet
 * away counts as a no.
 */
export const SecondCheckSheetWithDescShow = (
  title: string,
  desc: string,
  params: readonly SheetFigure[],
  appSheet: AppSheetHandle,
  str: Str,
): Observable<boolean> =>
  askInSheet<boolean>(
    appSheet,
    (answer) => (
      <SecondCheckSheetWithDesc
        title={title}
        desc={desc}
        params={params}
        enterText={str('trade_enter')}
        cancelText={str('trade_cancel')}
        onCancel={() => answer(false)}
        onEnter={() => answer(true)}
      />
    ),
    { whenClosed: false, snapPoints: [HEIGHT] },
  );

/**
 * Only the value may shrink, so a long one wraps at the right edge, at least 12 points away from
 * its label, rather than squeezing the label.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 20, paddingHorizontal: 28, paddingBottom: Constants.bottomOffset },
  title: { marginBottom: 8, fontSize: 20, fontWeight: Constants.bold, textAlign: 'center' },
  row: { marginTop: 14, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  figure: { fontSize: 14, lineHeight: 20, fontWeight: Constants.bold },
  value: { flexShrink: 1, textAlign: 'right' },
  desc: { marginTop: 18, fontSize: 14, lineHeight: 20 },
  buttons: { marginTop: 28 },
});
