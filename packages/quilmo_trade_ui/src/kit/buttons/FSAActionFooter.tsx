/*
 * Puts a cancel and a commit button of equal width in one row. Two separate flags steer the commit
 * button: `submitting` blocks its presses, while `enableCommit` only picks its colours. Neither
 * flag affects the cancel button.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import { PillButton } from './PillButton';

interface FSAActionFooterProps {
  onCancel: () => void;
  onCommit: () => void;
  cancelText: string;
  commitText: string;
  /**
   * Blocks commit presses but doesn't grey the button: with `enableCommit` also true, it keeps its
   * accent fill.
   */
  submitting?: boolean;
  /**
   * Whether the commit button looks enabled. A greyed button still reports presses, so that the
   * parent can say what is wrong.
   */
  enableCommit?: boolean;
}

/**
 * Leaving out `enableCommit` gives the greyed look, since undefined counts as false in the colour
 * choices.
 */
export const FSAActionFooter = ({
  onCancel,
  onCommit,
  cancelText,
  commitText,
  submitting,
  enableCommit,
}: FSAActionFooterProps) => {
  const theme = useTheme();
  return (
    <View style={styles.row}>
      <PillButton
        text={cancelText}
        onPress={onCancel}
        borderRadius={42}
        fill={theme.c_FFF1EA_2}
        textStyle={[styles.text, { color: theme.c_FF7028_1 }]}
      />
      <PillButton
        text={commitText}
        onPress={onCommit}
        disabled={submitting}
        borderRadius={42}
        fill={enableCommit ? theme.colorAccent2 : theme.c_F2F4F7_1}
        textStyle={[styles.text, { color: enableCommit ? 'white' : theme.c_AEB2BD_1 }]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    width: '100%',
    height: 46,
    gap: 20,
    marginTop: 29,
    marginBottom: Constants.bottomOffset,
  },
  text: { fontSize: 16, fontWeight: Constants.bold },
});
