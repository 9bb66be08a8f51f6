/*
 * Shows a one-line or longer tip beside a small icon, on a bar whose background follows the theme,
 * while the text keeps one fixed colour.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import tip from '../../resource/images/icon/grid_trading_tip.png';
import { PText } from '../text/PText';
import { UiUtils } from '../text/UiUtils';

export const TradeGuideTipBar = ({ title }: { title: string }) => {
  const theme = useTheme();
  const iconSize = UiUtils.autoWidth(13);
  return (
    <View style={[styles.bar, { backgroundColor: theme.c_FFF4DF_26282C }]}>
      <Image source={tip} style={{ width: iconSize, height: iconSize }} />
      <PText style={styles.text}>{title}</PText>
    </View>
  );
};

/**
 * The bar grows with its text. Two lines need 2 × 17 + 2 × 6 = 46 points, exactly the minimum
 * height; a third line makes it 63.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 46,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 12,
  },
  text: { flex: 1, marginLeft: 6, fontSize: 12, lineHeight: 17, color: '#EFA867' },
});
