/*
 * Renders the content of a sheet that lists the trigger prices of the coins it is given. A heading
 * and a line with the count come first, then one line per coin built by `triggerText`, and the
 * button below the scroll area closes the sheets. The coins arrive as props and appear in the
 * order received; no filtering happens here.
 */
import type { SmartRebalanceCoin } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PButton } from '../../../kit/buttons/PButton';
import { useCloseSheets } from '../../../kit/sheets/closeSheets';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { triggerText } from './basketTexts';

interface SROrderTriggerViewProps {
  quote: string;
  triggerCoins: readonly SmartRebalanceCoin[];
}

/**
 * The count in the first line is the length of the same array that yields the rows, so the two
 * agree. Rows are keyed by `base`, so the list must not hold two coins with the same base.
 */
export const SROrderTriggerView = ({ quote, triggerCoins }: SROrderTriggerViewProps) => {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const close = useCloseSheets();
  return (
    <View style={styles.page}>
      <PText role="heading" style={styles.title}>
        {$st('order_trigger_price')}
      </PText>
      <SheetScrollView style={styles.scroll} contentContainerStyle={styles.lines}>
        <PText style={styles.line}>
          {$st('sr_order_trigger_title', { count: triggerCoins.length })}
        </PText>
        {triggerCoins.map((coin) => (
          <PText key={coin.base} style={styles.line}>
            {triggerText(coin, quote, $st)}
          </PText>
        ))}
      </SheetScrollView>
      <PButton block text={$st('trade_enter')} onPress={close} />
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const { text } = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
    title: {
      marginVertical: 12,
      fontSize: 18,
      lineHeight: 25,
      fontWeight: Constants.bold,
      color: text,
    },
    scroll: { flex: 1 },
    lines: { gap: 12, paddingBottom: 12 },
    line: { fontSize: 14, lineHeight: 20, color: text },
  });
};
