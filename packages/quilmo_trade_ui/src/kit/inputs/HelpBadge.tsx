/*
 * Draws a round "?" button that explains a field. A tap first closes the keyboard and then opens a
 * notice with the texts of the tip. The button passes its own focus and blur on to its owner,
 * which decides with them whether the badge stays on screen.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { Keyboard, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { showNotice } from '../dialogs/ask';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

export interface HelpTip {
  title: string;
  content: string;
  /** The text of the button that closes the help. */
  enter: string;
}

interface HelpBadgeProps {
  tip: HelpTip;
  /**
   * LabelInput hands in the same two handlers that its text field calls, because it renders the
   * badge only while they report focus.
   */
  onFocus: () => void;
  onBlur: () => void;
}

export const HelpBadge = ({ tip, onFocus, onBlur }: HelpBadgeProps) => {
  const { title, content, enter } = tip;
  const $st = useStr();
  const theme = useTheme();
  const explain = () => {
    Keyboard.dismiss();
    showNotice({ title, content, ok: enter }).subscribe();
  };
  return (
    <TouchableOpacity
      testID="label_input_tagView_tip"
      useGesture
      onPress={explain}
      onFocus={onFocus}
      onBlur={onBlur}
      aria-label={`${$st('help')}: ${title}`}
      hitSlop={{ top: 3, right: 7, bottom: 3, left: 7 }}
      style={styles.touch}
    >
      <View style={[styles.badge, { backgroundColor: theme.colorBackground8 }]}>
        <PText style={[styles.text, { color: theme.c_292C33_1 }]}>?</PText>
      </View>
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  touch: { width: 30, height: '100%', justifyContent: 'center' },
  badge: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
  },
  text: { fontSize: 12, fontWeight: Constants.bold },
});
