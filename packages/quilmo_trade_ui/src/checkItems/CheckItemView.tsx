/*
 * Draws one choice as a rounded row that acts as a radio button, with an optional icon and a check
 * mark while it is chosen. It holds no selection itself: the caller passes `checked` and reacts to
 * `onPress`. `memo` skips a render only while the props are identical, so a new function or style
 * object on each parent render defeats it.
 */
import { ThemeName, useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import check from '../resource/images/icon/chcek_right_1.png';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { TouchableOpacity } from '../text/TouchableOpacity';
import type { CheckItemViewProps } from './CheckItem';

/** A large row of a list of choices. */
export const CheckItemView = memo(({ data, checked, onPress, style }: CheckItemViewProps) => {
  const theme = useTheme();
  // The border keeps its width and turns transparent when unchecked, so the content doesn't shift
  // on selection. The "05" appended in the light theme is an alpha of about 2% and needs
  // `colorAccent2` to be a six-digit hex colour.
  return (
    <TouchableOpacity
      onPress={onPress}
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      style={[styles.touch, style]}
    >
      <View
        style={[
          styles.pill,
          {
            borderColor: checked ? theme.colorAccent2 : 'transparent',
            backgroundColor: theme.name === ThemeName.light ? `${theme.colorAccent2}05` : '#2A2C33',
          },
        ]}
      >
        {data.icon && <Image source={data.icon} style={styles.icon} />}
        <PText style={[styles.title, { color: theme.colorTextAccent }]}>{data.title}</PText>
        {checked && <Image source={check} style={styles.check} />}
      </View>
    </TouchableOpacity>
  );
});

/**
 * The radius of 35 is half the height of 70, which makes the ends semicircles; change them
 * together.
 */
const styles = StyleSheet.create({
  touch: { width: '100%', height: 70 },
  pill: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: 70,
    paddingHorizontal: 20,
    borderWidth: 2,
    borderRadius: 35,
  },
  icon: { width: 53, height: 53 },
  title: { flex: 1, marginLeft: 4, fontSize: 17, fontWeight: Constants.bold },
  check: { width: 25, height: 25 },
});
