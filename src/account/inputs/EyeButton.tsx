/*
 * Shows whether a password is readable and lets the user switch that; the state itself stays with
 * the parent.
 */
import { useStr } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import closedEye from '../../images/ic_eye_close.png';
import openEye from '../../images/ic_eye_open.png';

interface EyeButtonProps {
  /** Whether the password is readable. */
  isOpen: boolean;
  /**
   * Must flip `isOpen` in the parent, or the icon stays as it is.
   */
  onPress: () => void;
}

/**
 * The icon shows the present state, whereas the label for screen readers depends on the same flag
 * but has its own texts.
 */
export const EyeButton = ({ isOpen, onPress }: EyeButtonProps) => {
  const str = useStr();
  return (
    <Pressable
      style={styles.button}
      role="button"
      aria-label={str(isOpen ? 'list_hidden' : 'list_unfold')}
      onPress={onPress}
    >
      <Image source={isOpen ? openEye : closedEye} style={styles.icon} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  button: { width: 50, height: '100%', alignItems: 'center', justifyContent: 'center' },
  icon: { width: 22, height: 22 },
});
