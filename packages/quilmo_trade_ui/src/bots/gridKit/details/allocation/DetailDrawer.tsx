/*
 * Renders a bottom sheet that lists the coins of a bot in titled sections, with a button to close
 * it. The drawer does no arithmetic: it hands its props, apart from onClose, to the allocation
 * function for the kind of order and lays out the sections of finished text that come back. It
 * keeps no state, so the figures are worked out again at each render.
 */
import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PButton } from '../../../../kit/buttons/PButton';
import { PButtonType } from '../../../../kit/buttons/pButtonLook';
import { SheetScrollView } from '../../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../../kit/sheets/SheetTitle';
import { Constants } from '../../../../kit/text/Constants';
import { CurrencyText } from '../../../../kit/text/CurrencyText';
import { PText } from '../../../../kit/text/PText';
import { type AllocationInput, futuresAllocation, spotAllocation } from './allocation';

interface DetailDrawerProps extends AllocationInput {
  onClose: () => void;
}

/**
 * Shows how the coins of a running bot are split. The values don't change while the sheet is open.
 */
export const DetailDrawer = ({ onClose, ...input }: DetailDrawerProps) => {
  const $st = useStr();
  const styles = useStyle(createStyles);
  // Both functions return an empty list if the order lacks the details they read, and the sheet
  // then holds just its title and the button. A spot grid gives three sections: base coin, quote
  // coin and the total holding. A futures grid gives two.
  const sections =
    input.gridOrder.orderType === ExchangeOrderType.gridFuture
      ? futuresAllocation(input, $st)
      : spotAllocation(input, $st);
  // The last spot section has no title, so its key is its index, 2. Rows are keyed by title, so
  // two rows of one section must not share a title.
  return (
    <View style={styles.page}>
      <SheetTitle title={$st('grid_detail_dialog_title_allocation', { coin: '' })} />
      <SheetScrollView style={styles.scroll}>
        {sections.map(({ title, rows, note }, index) => (
          <View key={title ?? index} style={styles.section}>
            {title && <PText style={styles.heading}>{title}</PText>}
            {rows.map((row) => (
              <View key={row.title} style={styles.row}>
                <PText style={styles.label}>{row.title}</PText>
                <CurrencyText
                  text={row.value}
                  currency={row.currency}
                  textStyle={styles.value}
                  currencyStyle={styles.currency}
                />
              </View>
            ))}
            {note && <PText style={styles.note}>{note}</PText>}
          </View>
        ))}
      </SheetScrollView>
      <PButton
        type={PButtonType.default}
        text={$st('alert_close')}
        onPress={onClose}
        style={styles.close}
      />
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const { text, textSoft } = coloursOf(theme);
  // The scroll area takes the height left between title and button, so a long list doesn't push
  // the button off the sheet. A long label shrinks to leave room for its value.
  return StyleSheet.create({
    page: { flex: 1, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
    scroll: { flex: 1 },
    section: { marginBottom: 18 },
    heading: {
      marginBottom: 4,
      fontSize: 15,
      lineHeight: 21,
      fontWeight: Constants.bold,
      color: text,
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      minHeight: 30,
    },
    label: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: textSoft },
    value: { fontSize: 13, lineHeight: 18, fontWeight: Constants.bold, color: text },
    currency: { fontSize: 10, lineHeight: 14, color: textSoft },
    note: { marginTop: 6, fontSize: 12, lineHeight: 17, color: textSoft },
    close: { alignSelf: 'center', marginTop: 12 },
  });
};
