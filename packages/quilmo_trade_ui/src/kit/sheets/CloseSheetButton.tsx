/*
 * Draws a close icon that suits the light or dark theme and calls the sheet host's `dismissAll`
 * when pressed. The icon has no text, so the label names the button for screen readers.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, StyleSheet } from 'react-native';
import closeInDark from '../../resource/images/FSAOrderkv/fsa_sheet_close_black.png';
import closeInLight from '../../resource/images/FSAOrderkv/fsa_sheet_close_white.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { useAppSheet } from './StackBottomSheetContext';

const CloseSheetButton = () => {
  const { isLight } = useTheme();
  const str = useStr();
  const sheet = useAppSheet();
  return (
    <TouchableOpacity
      onPress={sheet.dismissAll}
      aria-label={str('alert_close')}
      style={styles.icon}
    >
      <Image source={isLight ? closeInLight : closeInDark} style={styles.icon} />
    </TouchableOpacity>
  );
};

/**
 * Shared by the button and its image, so the whole icon can be pressed.
 */
const styles = StyleSheet.create({ icon: { width: 46, height: 46 } });

export default CloseSheetButton;
