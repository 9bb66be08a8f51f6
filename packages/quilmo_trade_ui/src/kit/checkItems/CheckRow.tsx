/*
 * Draws a choice as a touchable radio row: an optional icon, the title and, if checked, a check
 * image. The sizes, colours and check image come from the caller, while the state comes in through
 * `checked`, so a tap changes nothing here but calls `onPress`.
 */
import type { ImageSourcePropType, TextStyle, ViewStyle } from 'react-native';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import type { CheckItemViewProps } from './CheckItem';

interface CheckRowProps extends CheckItemViewProps {
  /**
   * Sets both the touchable and the pill inside it.
   */
  height: number;
  /**
   * Applied after the shared pill style and `height`, so it can override both.
   */
  pillStyle: ViewStyle;
  iconSide: number;
  iconGap: number;
  titleColor: TextStyle['color'];
  checkIcon: ImageSourcePropType;
  /**
   * Tints the check image; if omitted, the image keeps its own colours.
   */
  checkColor?: TextStyle['color'];
}

/**
 * The layout of a row in a list of choices. `CheckItemView`, `CheckItemView2` and the rows of the
 * app add sizes and colours.
 */
export const CheckRow = ({
  data,
  checked,
  onPress,
  style,
  height,
  pillStyle,
  iconSide,
  iconGap,
  titleColor,
  checkIcon,
  checkColor,
}: CheckRowProps) => (
  <TouchableOpacity
    decides
    onPress={onPress}
    accessibilityRole="radio"
    aria-checked={checked}
    style={[{ width: '100%', height }, style]}
  >
    <View style={[styles.pill, { height }, pillStyle]}>
      {data.icon && (
        <Image
          source={data.icon}
          style={{ width: iconSide, height: iconSide, marginRight: iconGap }}
        />
      )}
      <PText style={[styles.title, { color: titleColor }]}>{data.title}</PText>
      {checked && <Image source={checkIcon} style={[styles.check, { tintColor: checkColor }]} />}
    </View>
  </TouchableOpacity>
);

/**
 * The border is 2 wide whether or not the row is checked. Callers change just its colour, so the
 * content doesn't shift. The title's `flex: 1` pushes the check image to the right edge.
 */
const styles = StyleSheet.create({
  pill: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 20,
    borderWidth: 2,
  },
  title: { flex: 1, fontSize: 17, fontWeight: Constants.bold },
  check: { width: 25, height: 25 },
});
