/*
 * Draws a choice as a radio row whose only marks of selection are a coloured border and a tinted
 * check mark. The caller owns the selection, passing `checked` and handling `onPress`, and its
 * `style` comes last, so it overrides the row's defaults.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import check from '../resource/images/check.png';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { TouchableOpacity } from '../text/TouchableOpacity';
import type { CheckItemViewProps } from './CheckItem';

/** A slimmer row, without a fill of its own. */
export const CheckItemView2 = memo(({ data, checked, onPress, style }: CheckItemViewProps) => {
  const theme = useTheme();
  // `checkedPill` must follow `pill` in the style array, because the later border colour wins;
  // when unchecked, the `false` entry is ignored and the border stays transparent. The check image
  // takes its colour from the theme through `tintColor`, whereas the border colour is fixed.
  return (
    <TouchableOpacity
      onPress={onPress}
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      style={[styles.touch, style]}
    >
      <View style={[styles.pill, checked && styles.checkedPill]}>
        {data.icon && <Image source={data.icon} style={styles.icon} />}
        <PText style={[styles.title, { color: theme.colorTextAccent }]}>{data.title}</PText>
        {checked && (
          <Image source={check} style={[styles.check, { tintColor: theme.colorAccent }]} />
        )}
      </View>
    </TouchableOpacity>
  );
});

/**
 * A radius of 51 exceeds half the height of 65, so the ends are fully round. The title's `flex: 1`
 * takes the spare width and keeps the check mark at the right edge.
 */
const styles = StyleSheet.create({
  touch: { height: 65 },
  pill: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: 65,
    marginHorizontal: 16,
    paddingHorizontal: 20,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 51,
  },
  checkedPill: { borderColor: '#3B8AFF' },
  icon: { width: 26, height: 26, marginRight: 15 },
  title: { flex: 1, fontSize: 17, fontWeight: Constants.bold },
  check: { width: 25, height: 25 },
});
