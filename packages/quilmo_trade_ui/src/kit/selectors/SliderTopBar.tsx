/*
 * Draws two tabs side by side and fills the background of the one that `side` names. The parent
 * owns the choice: a press only reports the tab's side, even if that tab is already chosen.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

type Side = 'left' | 'right';

interface SliderTopBarProps {
  side: Side;
  onSelected: (side: Side) => void;
  leftText: string;
  rightText: string;
  style?: StyleProp<ViewStyle>;
}

/** Switches between two versions of a form, such as AI and manual. */
export const SliderTopBar = ({
  side,
  onSelected,
  leftText,
  rightText,
  style,
}: SliderTopBarProps) => {
  const theme = useTheme();

  // Called as a function, not rendered as a component. A component defined here would be a new
  // type on each render, and React would remount both tabs.
  const item = (itemSide: Side, text: string) => {
    const isChosen = itemSide === side;
    return (
      <Pressable
        role="tab"
        aria-selected={isChosen}
        onPress={() => onSelected(itemSide)}
        hitSlop={{ top: 2, bottom: 2 }}
        style={[styles.item, isChosen && { backgroundColor: theme.c_FFFFFF_4 }]}
      >
        <PText style={[styles.text, { color: isChosen ? theme.c_FF7028_2 : theme.c_AEB2BD_1 }]}>
          {text}
        </PText>
      </Pressable>
    );
  };

  return (
    <View role="tablist" style={[styles.bar, { backgroundColor: theme.c_F2F4F7_121317 }, style]}>
      {item('left', leftText)}
      {item('right', rightText)}
    </View>
  );
};

/**
 * The radius of an item is the bar's radius less its padding, 12 - 2 = 10, so that both curves run
 * parallel.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 46, padding: 2, borderRadius: 12 },
  item: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  text: { fontSize: 14, fontWeight: Constants.bold },
});
