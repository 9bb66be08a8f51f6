/*
 * Lets the user choose the side and the size of the bot trade button and previews the result. Both
 * settings use the same two-way row, which translates between a stored value and the left or right
 * tab. The page keeps no copy of the choice: rows and preview read it from the store, and a tap
 * hands the new pair to `changeBotCreateBtnSetting`.
 */
import {
  BotTradeButton,
  HorizontalDivider,
  SwitchTabBar,
  SwitchTabItem,
} from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import sideIcon from '../images/settings/setting_side.png';
import sizeIcon from '../images/settings/setting_size.png';
import { BotButtonSide, BotButtonSize } from '../store/AppStoreState';
import { changeBotCreateBtnSetting } from '../store/botButtonSlice';
import { useAppSelector } from '../store/useAppSelector';

/**
 * One of the two options of a row. `value` is what `onChange` receives, and `title` is the text on
 * the tab, already translated.
 */
interface SwitchChoice<Value> {
  value: Value;
  title: string;
}

/**
 * `left` and `right` need different values: the row compares `value` with the left one only, so
 * with equal values the right tab could never appear selected.
 */
interface SwitchRowProps<Value extends string> {
  icon: ImageSourcePropType;
  title: string;
  left: SwitchChoice<Value>;
  right: SwitchChoice<Value>;
  value: Value;
  onChange: (value: Value) => void;
}

/**
 * A value that differs from `left.value` selects the right tab, without a check against
 * `right.value`. For the size row, `BotButtonSize.min` is not the left value `default`, so the
 * right tab is selected; a tap on the left tab then calls `onChange` with `default`.
 */
const SwitchRow = <Value extends string>({
  icon,
  title,
  left,
  right,
  value,
  onChange,
}: SwitchRowProps<Value>) => {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <Image source={icon} style={styles.icon} tintColor={styles.title.color} />
      <Text style={styles.title}>{title}</Text>
      <SwitchTabBar
        height={30}
        style={styles.switch}
        titleStyle={styles.choice}
        leftTitle={left.title}
        rightTitle={right.title}
        value={value === left.value ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={(item) => onChange(item === SwitchTabItem.left ? left.value : right.value)}
      />
    </View>
  );
};

export const BotCreateBtnSettingPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // Each handler below passes both fields, the new value and the current value of the other.
  // Choosing the right side while the size is `min` sends side `right` with size `min`.
  const { side, size } = useAppSelector((state) => state.botButtonType);
  // Decides both the button's size and its fixed height of 40. For the small size the style is
  // `false`, which React Native ignores, so the button keeps its own height.
  const isFull = size === BotButtonSize.default;

  return (
    <ScrollView contentContainerStyle={styles.page}>
      <SwitchRow
        icon={sideIcon}
        title={str('trade_btn_side')}
        left={{ value: BotButtonSide.left, title: str('side_left') }}
        right={{ value: BotButtonSide.right, title: str('side_right') }}
        value={side}
        onChange={(next) => changeBotCreateBtnSetting({ side: next, size })}
      />
      <HorizontalDivider />
      <SwitchRow
        icon={sizeIcon}
        title={str('trade_btn_size')}
        left={{ value: BotButtonSize.default, title: str('size_default') }}
        right={{ value: BotButtonSize.min, title: str('size_min') }}
        value={size}
        onChange={(next) => changeBotCreateBtnSetting({ side, size: next })}
      />
      <HorizontalDivider />
      <Text style={styles.preview}>{str('preview')}:</Text>
      <View style={[styles.screen, styles[side]]} aria-hidden>
        <BotTradeButton
          base="BTC"
          quote="USDT"
          size={isFull ? 'default' : 'min'}
          style={isFull && styles.pill}
        />
      </View>
    </ScrollView>
  );
};

export default BotCreateBtnSettingPage;

/**
 * `styles[side]` looks up `left` or `right` by the stored side, so these two keys must stay equal
 * to the values of `BotButtonSide`. They place the button horizontally, while `justifyContent`
 * keeps it at the bottom of the preview. The rows also take the tint of their icons from
 * `title.color`.
 */
const createStyles = (theme: ThemeData) => {
  const { surface, text, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    page: { paddingHorizontal: 16, paddingBottom: Constants.bottomOffset },
    row: { flexDirection: 'row', alignItems: 'center', height: 60 },
    icon: { width: 20, height: 20 },
    title: { flex: 1, marginHorizontal: 12, fontSize: 15, color: text },
    switch: { width: 128 },
    choice: { fontSize: 12 },
    preview: { marginTop: 20, marginBottom: 10, fontSize: 15, color: textSoft },
    // The preview does nothing when pressed.
    screen: {
      pointerEvents: 'none',
      height: 162.5,
      justifyContent: 'flex-end',
      padding: 18,
      borderRadius: 12,
      backgroundColor: theme.isLight ? '#F2F2F2' : surface,
    },
    left: { alignItems: 'flex-start' },
    right: { alignItems: 'flex-end' },
    pill: { height: 40 },
  });
};
