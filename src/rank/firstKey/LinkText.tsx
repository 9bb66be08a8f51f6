/*
 * Draws a pressable text in the brand colour, with an icon after it when the link leads to another
 * app. What a press does is left to the caller.
 */
import { Text, useColours } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import outsideIcon from '../../images/icon/ic_share.png';

interface LinkTextProps {
  text: string;
  /** Whether the link opens another app. If so, an icon shows it. */
  leadsOutside?: boolean;
  onPress: () => void;
}

/**
 * `hitSlop` adds 8 on each side, so the minimum height of 28 gives a touch area of 28 + 8 + 8 =
 * 44.
 */
export const LinkText = ({ text, leadsOutside = false, onPress }: LinkTextProps) => {
  const { brand } = useColours();
  return (
    <Pressable style={styles.link} role="button" hitSlop={8} onPress={onPress}>
      <Text style={[styles.text, { color: brand }]}>{text}</Text>
      {leadsOutside && <Image source={outsideIcon} style={styles.icon} tintColor={brand} />}
    </Pressable>
  );
};

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', minHeight: 28 },
  text: { fontSize: 14, lineHeight: 20 },
  icon: { width: 14, height: 14, marginLeft: 4 },
});
