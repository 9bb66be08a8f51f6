/*
 * Draws one row of an action sheet, with an icon, a translated name and an arrow. It keeps no
 * state of its own: a press hands the whole item back to the caller, which picks out what it
 * needs.
 */
import { useColours, useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import arrowOnDark from '../../../resource/images/FSAOrder/fsa_right_arrow_black.png';
import arrowOnLight from '../../../resource/images/FSAOrder/fsa_right_arrow_white.png';

export interface ActionSheetItem<Action extends string> {
  /** Message id of the action's name. */
  name: string;
  /**
   * Tells the caller which action was pressed. It isn't shown to the user.
   */
  type: Action;
  /** Icon for the light theme. */
  imgWhite: ImageSourcePropType;
  /** Icon for the dark theme. */
  imgBlack: ImageSourcePropType;
}

interface FSAActionSheetItemViewProps<Action extends string> {
  item: ActionSheetItem<Action>;
  itemOnPress: (item: ActionSheetItem<Action>) => void;
}

export const FSAActionSheetItemView = <Action extends string>({
  item,
  itemOnPress,
}: FSAActionSheetItemViewProps<Action>) => {
  const $st = useStr();
  // The theme selects both pictures together: when `isLight` is false, the row shows `imgBlack`
  // and the arrow from the `_black` file.
  const { isLight } = useTheme();
  const { text } = useColours();
  return (
    <TouchableOpacity
      onPress={() => itemOnPress(item)}
      style={styles.row}
      touchViewStyle={styles.content}
    >
      <Image source={isLight ? item.imgWhite : item.imgBlack} style={styles.icon} />
      <PText style={[styles.name, { color: text }]}>{$st(item.name)}</PText>
      <Image source={isLight ? arrowOnLight : arrowOnDark} style={styles.icon} />
    </TouchableOpacity>
  );
};

/**
 * The name takes the width that the two icons of 20 leave over, which keeps the arrow at the end
 * of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 60 },
  content: { flex: 1 },
  icon: { width: 20, height: 20 },
  name: { flex: 1, marginHorizontal: 12, fontSize: 16, fontWeight: Constants.bold },
});
