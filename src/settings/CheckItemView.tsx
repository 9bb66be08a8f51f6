/*
 * Draws one choice as a rounded pill with an optional icon, a title and, when chosen, a check
 * mark. It keeps no state: the parent decides what is checked and learns of taps through
 * `onPress`. Its props type is shared with CheckItemView2.
 */
import { Text, useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import {
  Image,
  type ImageSourcePropType,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Constants } from '../device/Constants';
import checkIcon from '../images/ic_check.png';

export interface CheckItemViewProps {
  style?: StyleProp<ViewStyle>;
  data: { title: string; icon?: ImageSourcePropType };
  checked: boolean;
  /**
   * Also called for a choice that is already checked, so the parent must ignore such taps itself
   * if they matter. A new function on each render makes `memo` draw the item again.
   */
  onPress: () => void;
}

/** A choice with a large icon. */
export const CheckItemView = memo(({ style, data, checked, onPress }: CheckItemViewProps) => {
  const { colorAccent } = useTheme();
  return (
    <Pressable
      style={[styles.row, style]}
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      onPress={onPress}
    >
      <View style={[styles.pill, { borderColor: checked ? colorAccent : 'transparent' }]}>
        {data.icon && <Image source={data.icon} style={styles.icon} />}
        <Text style={styles.title}>{data.title}</Text>
        {checked && <Image source={checkIcon} style={styles.check} tintColor={colorAccent} />}
      </View>
    </Pressable>
  );
});

/**
 * The radius of 35 is half the row height of 70, which makes the ends fully round. The title
 * colour is fixed because the background is.
 */
const styles = StyleSheet.create({
  row: { width: '100%', height: 70 },
  // Light in both themes, for icons that need it.
  pill: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    borderWidth: 2,
    borderRadius: 35,
    backgroundColor: '#F9FCFF',
  },
  icon: { width: 53, height: 53, marginRight: 12 },
  title: { flex: 1, fontSize: 17, fontWeight: Constants.bold, color: '#292C33' },
  check: { width: 25, height: 25 },
});
