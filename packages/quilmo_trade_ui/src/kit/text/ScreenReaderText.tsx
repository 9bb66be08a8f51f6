import { StyleSheet } from 'react-native';
import { PText } from './PText';

/** Tells a screen reader what others see by a colour or a place. */
export const ScreenReaderText = ({ children }: { children: string }) => (
  <PText style={styles.unseen}>{children}</PText>
);

const styles = StyleSheet.create({
  // Not by `opacity`: an iPhone doesn't read what can't be seen at all.
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', color: 'transparent' },
});
