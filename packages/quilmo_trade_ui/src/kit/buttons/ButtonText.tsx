import { StyleSheet } from 'react-native';
import { PText, type PTextProps } from '../text/PText';

/** What a button says: in one line, in smaller letters where its language needs more room. */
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
