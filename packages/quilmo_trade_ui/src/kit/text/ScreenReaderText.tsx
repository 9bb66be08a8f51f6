import { StyleSheet } from 'react-native';
import { PText } from './PText';

/** Text for screen readers only. It says what other users see by a colour or a position. */
export const ScreenReaderText = ({ children }: { children: string }) => (
  <PText style={styles.hidden}>{children}</PText>
);

const styles = StyleSheet.create({
  // The text is transparent, without `opacity: 0`, because iPhones don't read views without
  // opacity.
  hidden: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', color: 'transparent' },
});
