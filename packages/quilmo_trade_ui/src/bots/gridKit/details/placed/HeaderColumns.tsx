/*
 * Lays out titled amounts side by side in columns of equal width, for both headers with a bot's
 * balances. It formats nothing: the callers pass finished strings, including the dashes for
 * unknown values.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../../kit/text/Constants';
import { CurrencyText } from '../../../../kit/text/CurrencyText';
import { PText } from '../../../../kit/text/PText';

interface HeaderColumn {
  /**
   * Also the React key of the column, so the titles within one header must differ.
   */
  title: string;
  value: string;
  currency: string;
  /**
   * Colours both the value and its currency like a rise, whatever the value is.
   */
  isAccented?: boolean;
}

interface HeaderColumnsProps {
  columns: readonly HeaderColumn[];
}

/**
 * Takes its colours from the theme's context, so the callers needn't pass the theme on.
 */
export const HeaderColumns = ({ columns }: HeaderColumnsProps) => {
  const { text, textSoft, rise } = useColours();
  return (
    <View style={styles.row}>
      {columns.map(({ title, value, currency, isAccented }) => (
        <View key={title} style={styles.column}>
          <PText style={[styles.title, { color: textSoft }]}>{title}</PText>
          <CurrencyText
            text={value}
            currency={currency}
            textStyle={[styles.value, { color: isAccented ? rise : text }]}
            currencyStyle={[styles.currency, { color: isAccented ? rise : textSoft }]}
          />
        </View>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  // Keeps the three values on one line when one of the titles wraps.
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  column: { flex: 1, alignItems: 'center' },
  title: { marginBottom: 4, fontSize: 11, lineHeight: 15, textAlign: 'center' },
  value: { fontSize: 14, lineHeight: 19, fontWeight: Constants.bold },
  currency: { fontSize: 9, lineHeight: 12 },
});
