/*
 * Draws a pill-shaped button with an optional icon, in a plain or a selected look. It keeps no
 * state: the parent passes `isSelect` and changes it in response to `onPress`. The selected state
 * is also reported to screen readers, as a checkbox unless the parent asks for a radio button.
 */
import { UiUtils } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  type ViewStyle,
} from 'react-native';
import { Constants } from '../../device/Constants';

interface BottomButtonItemProps {
  text: string;
  /** Role for screen readers: "radio" in a group where one button is always selected. */
  role?: 'checkbox' | 'radio';
  /**
   * Defaults to false. It sets the look and `aria-checked` together, so the two can't disagree.
   */
  isSelect?: boolean;
  onPress?: () => void;
  /**
   * A second action on the same button, for example opening the editor of an indicator.
   */
  onLongPress?: () => void;
  /** An icon, tinted in the colour of the text. */
  leftImage?: ImageSourcePropType;
  /**
   * Applied last, so it overrides the pill's own styles. The settings sheet passes `flex: 1` here
   * to give the buttons in a row equal widths.
   */
  style?: StyleProp<ViewStyle>;
}

/** A button that selects an option in the chart's settings. */
export const BottomButtonItem = memo(
  ({
    text,
    role = 'checkbox',
    isSelect = false,
    onPress,
    onLongPress,
    leftImage,
    style,
  }: BottomButtonItemProps) => {
    const styles = useStyle(createStyles);
    // The icon takes its tint from this style too, so both text styles must define a `color`.
    const textStyle = isSelect ? styles.selectedText : styles.text;
    return (
      <TouchableOpacity
        style={[styles.pill, isSelect && styles.selectedPill, style]}
        activeOpacity={0.5}
        accessibilityRole={role}
        aria-checked={isSelect}
        onPress={onPress}
        onLongPress={onLongPress}
      >
        {leftImage && <Image source={leftImage} style={styles.image} tintColor={textStyle.color} />}
        <Text style={textStyle} numberOfLines={1}>
          {text}
        </Text>
      </TouchableOpacity>
    );
  },
);

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // Kept in a variable because the corner radius must be exactly half of the height for round
  // ends. As the height is fixed, the thicker border of a selected pill doesn't change its outer
  // size.
  const height = UiUtils.autoHeight(40);
  return StyleSheet.create({
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      height,
      borderRadius: height / 2,
      borderWidth: 0.5,
      borderColor: colours.line,
    },
    selectedPill: {
      borderWidth: 1,
      borderColor: colours.brand,
      backgroundColor: colours.brandTint,
    },
    image: { width: 16, height: 16, marginRight: 6 },
    text: { fontSize: 14, fontWeight: '400', color: colours.textSoft },
    selectedText: { fontSize: 14, fontWeight: Constants.bold_600, color: colours.brand },
  });
};
