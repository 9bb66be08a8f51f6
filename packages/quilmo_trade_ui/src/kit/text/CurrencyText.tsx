/*
 * Shows a number and its currency in one centred row, each as a text with a style of its own.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { PText } from './PText';

interface CurrencyTextProps {
  text: string;
  currency: string;
  textStyle?: StyleProp<TextStyle>;
  /**
   * Applied after the default style, so a `marginLeft` given here replaces the gap of 2.
   */
  currencyStyle?: StyleProp<TextStyle>;
}

export const CurrencyText = ({ text, currency, textStyle, currencyStyle }: CurrencyTextProps) => (
  <View style={styles.row}>
    <PText style={textStyle}>{text}</PText>
    <PText style={[styles.currency, currencyStyle]}>{currency}</PText>
  </View>
);

const styles = StyleSheet.create({
  // The currency moves below the number if both don't fit side by side.
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  currency: { marginLeft: 2 },
});
