/*
 * Draws one bot as a pill-shaped row with a label and a checkbox image, and reports presses to its
 * parent. It keeps no checked state of its own: the parent passes the checked rows in, so a press
 * changes the look only after the parent has updated that list and rendered again.
 */
import type { ReleasableProfit } from '@kestrelvane/trade_lib';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { toast } from '../../../kit/feedback/toast';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import checked from '../../../resource/images/ic_checked.png';
import disabledLight from '../../../resource/images/ic_disabled_check.png';
import disabledDark from '../../../resource/images/ic_disabled_check_dark.png';
import emptyLight from '../../../resource/images/ic_uncheck.png';
import emptyDark from '../../../resource/images/ic_uncheck_dark.png';

interface SelectorOptionProps {
  text: string;
  orderInfo: ReleasableProfit;
  onPress: (orderInfo: ReleasableProfit) => void;
  checkedReleaseArr: readonly ReleasableProfit[];
  /**
   * Isn't passed on to the touchable, so a press on a disabled row still arrives and is answered
   * with a toast instead of onPress.
   */
  disabled?: boolean;
  /**
   * Applied after the row's own styles, so it can override even the colours of the checked state.
   */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The checkbox of a bot in the list of bots whose profit is released together. */
export const SelectorOption = ({
  text,
  orderInfo,
  onPress,
  checkedReleaseArr,
  disabled = false,
  style,
  textStyle,
}: SelectorOptionProps) => {
  const theme = useTheme();
  const $st = useStr();
  // Compares ids, not objects, so the match still holds if the rows are replaced by new objects
  // for the same bots.
  const isChecked = checkedReleaseArr.some(({ orderId }) => orderId === orderInfo.orderId);
  const disabledBox = theme.isLight ? disabledLight : disabledDark;
  const emptyBox = theme.isLight ? emptyLight : emptyDark;
  // The colour `text` is renamed because a prop has that name. The checked background appends 1A
  // to `brand` as its opacity, 26 of 255 or about 10%, which relies on `brand` being a six-digit
  // hex colour.
  const { brand, field, text: textColour, textFaint } = coloursOf(theme);
  return (
    <TouchableOpacity
      accessibilityRole="checkbox"
      aria-checked={isChecked}
      onPress={() =>
        disabled ? toast($st('transfer_profit_error_no_support')) : onPress(orderInfo)
      }
      touchViewStyle={styles.content}
      style={[
        styles.row,
        isChecked
          ? { backgroundColor: `${brand}1A`, borderColor: brand }
          : { backgroundColor: field, borderColor: 'transparent' },
        style,
      ]}
    >
      <PText
        style={[
          styles.text,
          { color: disabled ? textFaint : textColour },
          isChecked && { color: brand, fontWeight: Constants.bold },
          textStyle,
        ]}
      >
        {text}
      </PText>
      <Image source={disabled ? disabledBox : isChecked ? checked : emptyBox} style={styles.box} />
    </TouchableOpacity>
  );
};

/**
 * The border is 1 wide in both states and only changes colour, so checking a row doesn't shift its
 * content. The radius of 22 is half the minimum height of 44, which rounds the ends fully.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    marginBottom: 10,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 22,
  },
  content: { flex: 1 },
  text: { flex: 1, marginRight: 10, fontSize: 14, lineHeight: 20 },
  box: { width: 20, height: 20 },
});
