/*
 * Draws a button as a row of an optional icon, a title that shrinks to fit, and an arrow. The
 * theme supplies the default colours. A caller can replace the button's box, the arrow's image and
 * the arrow's size, while the row layout stays the same.
 */
import { type ThemeData, useStyle } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  Pressable,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { Constants } from '../device/Constants';
import dropDownIcon from '../images/ic_drop_down_small.png';
import { AutoFitText } from './AutoFitText';

interface DropDownButtonProps {
  /**
   * Stays on one line and shrinks from 14 points to no less than 9.1, which is 14 * 0.65.
   */
  title: string;
  iconView?: ReactNode;
  onPress?: () => void;
  /** The style of the button, which replaces the default style. */
  style?: StyleProp<ViewStyle>;
  /**
   * The image is tinted in the title's colour, so only its shape shows, not its own colours.
   */
  dropdown?: ImageSourcePropType;
  /**
   * Replaces the default size of 8 by 5, so a style for another image should bring its own width
   * and height.
   */
  dropdownStyle?: StyleProp<ImageStyle>;
}

export const DropDownButton = ({
  title,
  iconView,
  onPress,
  style,
  dropdown = dropDownIcon,
  dropdownStyle,
}: DropDownButtonProps) => {
  const styles = useStyle(createStyles);
  return (
    <Pressable
      style={[styles.row, style ?? styles.button]}
      role="button"
      hitSlop={{ top: 5, bottom: 5 }}
      onPress={onPress}
    >
      {iconView}
      {/* Long names are cut off before they shrink too much to be readable. */}
      <AutoFitText
        minimumFontScale={0.65}
        style={[styles.title, iconView ? styles.afterIcon : null]}
      >
        {title}
      </AutoFitText>
      <Image
        source={dropdown}
        style={[styles.arrow, dropdownStyle ?? styles.smallArrow]}
        tintColor={styles.title.color}
      />
    </Pressable>
  );
};

/**
 * The title's `flex` takes up the free width and so pushes the arrow to the right edge. The
 * arrow's tint is read from `title`, so the colour must stay in that style.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    button: {
      height: 34,
      paddingHorizontal: 8,
      borderRadius: 8,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    title: { flex: 1, fontSize: 14, fontWeight: Constants.bold, color: theme.colorTextAccent },
    afterIcon: { marginLeft: 5 },
    arrow: { marginLeft: 2 },
    smallArrow: { width: 8, height: 5 },
  });
