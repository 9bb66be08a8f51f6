import { useColours } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, Pressable, StyleSheet } from 'react-native';

interface HeaderRightProps {
  icon: ImageSourcePropType;
  /** The name of the control for screen readers. */
  label: string;
  onPress: () => void;
}

/** A control at the right of a header, as large as the back button at its left. */
export const HeaderRight = ({ icon, label, onPress }: HeaderRightProps) => {
  const { text } = useColours();
  return (
    <Pressable
      style={styles.touchArea}
      role="button"
      aria-label={label}
      hitSlop={{ left: 10 }}
      onPress={onPress}
    >
      <Image source={icon} style={styles.icon} tintColor={text} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  touchArea: { width: 38, height: 46, justifyContent: 'center' },
  icon: { width: 20, height: 20, marginRight: 18 },
});
