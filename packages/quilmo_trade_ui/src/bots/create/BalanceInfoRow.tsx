/*
 * Shows a label and a value at opposite ends of a row and, if asked to, a second row below that
 * reacts to taps. It keeps no state: the values arrive as finished texts, and only the label of
 * the second row is translated here. The theme decides the colours and the icon.
 */
import { useColours, useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import quotaTipDark from '../../resource/images/icon/ic_info_dark.png';
import quotaTipLight from '../../resource/images/icon/ic_info_light.png';

interface BalanceInfoRowProps {
  title: string;
  content: string;
  /**
   * Whether to add a row with the remaining quota of a leveraged token. A tap on that row explains
   * the quota.
   */
  isShowTips?: boolean;
  /**
   * Without it, the second row still appears, with an empty value, because `isShowTips` alone
   * decides whether the row is there.
   */
  tipsShowText?: string;
  /**
   * The component only passes the tap on; the explanation has to be opened by the caller.
   */
  onTipsPress?: () => void;
  /**
   * Applies to the view around both rows, so a margin moves them together.
   */
  style?: StyleProp<ViewStyle>;
}

export const BalanceInfoRow = ({
  title,
  content,
  isShowTips = false,
  tipsShowText = '',
  onTipsPress,
  style,
}: BalanceInfoRowProps) => {
  const str = useStr();
  const { isLight } = useTheme();
  const colours = useColours();
  const soft = [styles.title, { color: colours.textSoft }];
  const strong = [styles.content, { color: colours.text }];
  return (
    <View style={style}>
      <View style={styles.row}>
        <PText style={soft}>{title}</PText>
        <PText style={strong}>{content}</PText>
      </View>
      {isShowTips && (
        <TouchableOpacity
          style={[styles.row, styles.tip]}
          touchViewStyle={[styles.row, styles.wide]}
          onPress={onTipsPress}
          hitSlop={8}
        >
          <View style={styles.tipTitle}>
            <PText style={soft}>{str('trade_manual_leverage_amount_left')}</PText>
            <Image source={isLight ? quotaTipLight : quotaTipDark} style={styles.icon} />
          </View>
          <PText style={strong}>{tipsShowText}</PText>
        </TouchableOpacity>
      )}
    </View>
  );
};

/**
 * `content` may shrink, so a long value wraps instead of running out of the row, while the title
 * keeps its width. `wide` stretches the inner view of the second row, which gives `space-between`
 * the room to push its value to the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  title: { fontSize: 13, lineHeight: 18 },
  content: {
    flexShrink: 1,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: Constants.bold,
    textAlign: 'right',
  },
  tip: { marginTop: 8 },
  wide: { width: '100%' },
  tipTitle: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 12, height: 12 },
});
