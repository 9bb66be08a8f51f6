/*
 * Adds a clear button to `LabelInput2` through its suffix slot. A press reports an empty text to
 * the parent and then hides the keyboard. Whether the button shows depends on the parent's `value`
 * alone, so it goes away once the parent passes the empty text back.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, Keyboard, StyleSheet } from 'react-native';
import clearLight from '../../resource/images/icon_clear_light.png';
import clearNight from '../../resource/images/icon_clear_night.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { LabelInput2, type LabelInput2Props } from './LabelInput2';

type ClearInputProps = Pick<
  LabelInput2Props,
  'value' | 'onTextChanged' | 'label' | 'labelBG' | 'precision' | 'style'
>;

export const ClearInput = (props: ClearInputProps) => {
  const theme = useTheme();
  const str = useStr();
  const { value, onTextChanged } = props;

  const clear = () => {
    onTextChanged?.('');
    Keyboard.dismiss();
  };

  // An undefined or empty `value` gives no button; the text "0" is truthy and keeps it.
  const renderClearButton = () =>
    value ? (
      <TouchableOpacity
        onPress={clear}
        aria-label={str('grid_detail_delete')}
        hitSlop={{ top: 2, right: 2, bottom: 2, left: 10 }}
        style={styles.button}
      >
        <Image source={theme.isLight ? clearLight : clearNight} style={styles.icon} />
      </TouchableOpacity>
    ) : null;

  return <LabelInput2 {...props} renderSuffixView={renderClearButton} />;
};

const styles = StyleSheet.create({
  button: { height: '100%', justifyContent: 'center', paddingRight: 15 },
  icon: { width: 18, height: 18 },
});
