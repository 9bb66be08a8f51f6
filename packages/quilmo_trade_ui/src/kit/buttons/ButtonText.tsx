import { StyleSheet } from 'react-native';
import { PText, type PTextProps } from '../text/PText';

/** The label of a button. It stays on one line and shrinks for languages that need more room. */
export const ButtonText = ({ style, ...props }: PTextProps) => (
  <PText
    numberOfLines={1}
    adjustsFontSizeToFit
    minimumFontScale={0.5}
    {...props}
    style={[styles.text, style]}
  />
);

const styles = StyleSheet.create({ text: { flexShrink: 1 } });
