/*
 * Draws a choice with the same props as CheckItemView, but lower, with a smaller icon and a title
 * cut to one line. The pill has no background of its own, so the title takes its colour from the
 * theme to suit what lies behind it.
 */
import { Text, useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import checkIcon from '../images/ic_check.png';
import type { CheckItemViewProps } from './CheckItemView';

/** One choice of a long list. */
export const CheckItemView2 = memo(({ style, data, checked, onPress }: CheckItemViewProps) => {
  const theme = useTheme();
  return (
    <Pressable
      style={[styles.row, style]}
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      onPress={onPress}
    >
      <View style={[styles.pill, checked && styles.checked]}>
        {data.icon && <Image source={data.icon} style={styles.icon} />}
        <Text style={[styles.title, { color: theme.colorTextAccent }]} numberOfLines={1}>
          {data.title}
        </Text>
        {checked && <Image source={checkIcon} style={styles.check} tintColor={theme.colorAccent} />}
      </View>
    </Pressable>
  );
});

/**
 * The radius of 51 exceeds half the row height, 32.5, so the ends are fully round. The pill has a
 * transparent border of width 2 even when unchecked; `checked` replaces only its colour, so the
 * content does not move when the choice changes.
 */
const styles = StyleSheet.create({
  row: { height: 65 },
  pill: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    paddingHorizontal: 20,
    borderWidth: 2,
    borderRadius: 51,
    borderColor: 'transparent',
  },
  checked: { borderColor: '#3B8AFF' },
  icon: { width: 26, height: 26, marginRight: 15 },
  title: { flex: 1, fontSize: 17, fontWeight: Constants.bold },
  check: { width: 25, height: 25 },
});
