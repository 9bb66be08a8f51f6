/*
 * Draws the given style centred at the bottom of the focused tab.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';

interface TabBarIndicatorProps {
  style?: StyleProp<ViewStyle>;
  layout: { width: number; height: number };
  state: { index: number };
  getTabWidth: (index: number) => number;
}

/** Marks the focused tab in the top tab bar of React Navigation. */
export const TabBarIndicator = ({ style, layout, state, getTabWidth }: TabBarIndicatorProps) => {
  const width = getTabWidth(state.index);
  // A width or height of 0 means that there is nothing to place the mark by yet.
  if (!layout.width || !layout.height || !width) return null;

  let left = 0;
  // Tab widths of 80, 90 and 100 with index 2 give 170.
  for (let index = 0; index < state.index; index += 1) left += getTabWidth(index);

  return (
    <View style={{ ...layout, justifyContent: 'flex-end' }}>
      <View style={{ marginLeft: left, width, alignItems: 'center' }}>
        <View style={style} />
      </View>
    </View>
  );
};
