/*
 * Draws a row of chips, one for each fraction in `items`, and marks the chip whose fraction equals
 * `value`. The row keeps no state: a press hands the chip's fraction to `onSelect`, and the mark
 * moves only when the parent passes a new `value`.
 */
import { formatPercent } from '@kestrelvane/trade_lib';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { PText } from '../text/PText';

interface PercentSelectorProps {
  /** The choices as fractions: 0.25 is shown as "25%". */
  items: readonly number[];
  /**
   * If this is undefined or not among `items`, no chip is marked.
   */
  value?: number;
  onSelect: (item: number) => void;
  itemBgColor?: string;
  itemBoardColor?: string;
  itemTextColor?: string;
  selectBgColor?: string;
  selectBoardColor?: string;
  selectTextColor?: string;
}

export const PercentSelector = memo(
  ({
    items,
    value,
    onSelect,
    itemBgColor,
    itemBoardColor,
    itemTextColor,
    selectBgColor,
    selectBoardColor,
    selectTextColor,
  }: PercentSelectorProps) => (
    <View role="radiogroup" style={styles.row}>
      {items.map((item) => {
        // The comparison is exact. A computed 0.1 + 0.2 is 0.30000000000000004 and wouldn't mark
        // the chip for 0.3, so `value` should be a number taken from `items`.
        const isChosen = item === value;
        return (
          <Pressable
            key={item}
            role="radio"
            aria-checked={isChosen}
            onPress={() => onSelect(item)}
            hitSlop={{ top: 9, bottom: 9 }}
            style={[
              styles.chip,
              isChosen
                ? { backgroundColor: selectBgColor, borderColor: selectBoardColor }
                : { backgroundColor: itemBgColor, borderColor: itemBoardColor },
            ]}
          >
            <PText
              style={[
                styles.label,
                isChosen
                  ? [styles.chosenLabel, { color: selectTextColor }]
                  : { color: itemTextColor },
              ]}
            >
              {formatPercent(item, { decimals: 0 })}
            </PText>
          </Pressable>
        );
      })}
    </View>
  ),
);

/**
 * Four chips of 24% take 96% of the row, and `space-between` spreads the other 4% over the three
 * gaps. Five chips would need 120%.
 */
const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', justifyContent: 'space-between' },
  chip: {
    width: '24%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 3,
  },
  label: { fontSize: 11 },
  chosenLabel: { fontWeight: 'bold' },
});
