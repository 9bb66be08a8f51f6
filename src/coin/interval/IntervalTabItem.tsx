/*
 * Draws one cell with an interval's name and a small bar below it. It keeps no state: the parent
 * decides whether it is selected and what a tap does. `MoreIntervalMenu` uses the same styles, so
 * its cell matches these.
 */
import { PText } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import type { Interval } from '../../device/chartTypes';
import { intervalToDisplayName } from '../../store/chartNames';

interface IntervalTabItemProps {
  type: Interval;
  selected: boolean;
  onPress: () => void;
}

export const IntervalTabItem = ({ type, selected, onPress }: IntervalTabItemProps) => {
  const styles = useStyle(createIntervalTabStyles);
  // The bar is rendered in both states and merely has no colour when unselected. Leaving it out
  // would shift the text at each selection.
  return (
    <Pressable style={styles.cell} role="tab" aria-selected={selected} onPress={onPress}>
      <PText style={[styles.text, selected && styles.selectedText]}>
        {intervalToDisplayName(type)}
      </PText>
      <View style={[styles.bar, selected && styles.selectedBar]} />
    </Pressable>
  );
};

/** Styles for the intervals, and for the "more" cell at the end of the row. */
export const createIntervalTabStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // `cell` takes an equal share of the width, and its height of 100% relies on a parent with a set
  // height.
  return StyleSheet.create({
    cell: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
    text: { fontSize: 14, lineHeight: 20, fontWeight: 'normal', color: colours.textSoft },
    selectedText: { fontWeight: Constants.bold, color: colours.brand },
    bar: { width: 6, height: 2, borderRadius: 1 },
    selectedBar: { backgroundColor: colours.brand },
  });
};
