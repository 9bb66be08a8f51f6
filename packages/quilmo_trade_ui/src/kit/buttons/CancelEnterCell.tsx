/*
 * Puts a translated cancel button and enter button side by side in a row that `style` can adjust.
 * Presses go to the parent's callbacks, and the cell keeps no state of its own.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../text/Constants';
import { PillButton } from './PillButton';

interface CancelEnterCellProps {
  onCancel: () => void;
  onOK: () => void;
  style?: StyleProp<ViewStyle>;
}

export const CancelEnterCell = ({ onCancel, onOK, style }: CancelEnterCellProps) => {
  // In the light theme the cancel fill appends the alpha digits 15, which is 21/255 or about 8%,
  // to the accent, so the accent must be a six-digit hex colour.
  const theme = useTheme();
  const str = useStr();
  return (
    <View style={[styles.row, style]}>
      <PillButton
        text={str('trade_cancel')}
        onPress={onCancel}
        borderRadius={50}
        fill={theme.isLight ? `${theme.colorAccent2}15` : '#26282c'}
        textStyle={[styles.text, { color: theme.c_FF7028_1 }]}
      />
      <PillButton
        text={str('trade_enter')}
        onPress={onOK}
        borderRadius={50}
        fill={theme.c_FF7028_2}
        textStyle={[styles.text, { color: '#FFF' }]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: 46, gap: 20 },
  text: { fontSize: 15, fontWeight: Constants.bold },
});
