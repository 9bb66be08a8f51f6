/*
 * Draws the top row of a sheet: the title stretches over the free width and pushes the close
 * picture to the end of the row. The row takes its title colour from the theme and keeps its
 * minimum height without the button.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import closeCircle from '../../../resource/images/close_circle.png';

interface SingleSheetHeaderProps {
  title: string;
  /**
   * Without this callback the row has no close button.
   */
  onClose?: () => void;
}

export const SingleSheetHeader = ({ title, onClose }: SingleSheetHeaderProps) => {
  const $st = useStr();
  const { text } = useColours();
  return (
    <View style={styles.row}>
      <PText style={[styles.title, { color: text }]}>{title}</PText>
      {onClose && (
        <TouchableOpacity onPress={onClose} aria-label={$st('alert_close')} hitSlop={12}>
          <Image source={closeCircle} style={styles.icon} />
        </TouchableOpacity>
      )}
    </View>
  );
};

/**
 * The icon of 20 with a hitSlop of 12 on both sides gives a touch area of 44, the same as the
 * row's minimum height.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  title: { flex: 1, fontSize: 17, fontWeight: Constants.bold },
  icon: { width: 20, height: 20 },
});
