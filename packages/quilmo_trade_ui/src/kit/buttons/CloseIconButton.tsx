/*
 * Shows a close icon that fits the theme and passes presses to `onPress`, with a translated label
 * because the image has no text to name the button.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, StyleSheet } from 'react-native';
import closeLight from '../../resource/images/icon/ic_close.png';
import closeDark from '../../resource/images/icon/ic_close_dark.png';
import { TouchableOpacity } from './TouchableOpacity';

export const CloseIconButton = ({ onPress }: { onPress?: () => void }) => {
  const { isLight } = useTheme();
  const str = useStr();
  return (
    <TouchableOpacity
      onPress={onPress}
      activeOpacity={0.5}
      aria-label={str('alert_close')}
      style={styles.icon}
    >
      <Image source={isLight ? closeLight : closeDark} style={styles.icon} />
    </TouchableOpacity>
  );
};

/**
 * Sizes both the touchable and the image, so a change here resizes the touch area too.
 */
const styles = StyleSheet.create({
  icon: { width: 46, height: 46 },
});
