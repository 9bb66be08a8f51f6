/*
 * Lays out options in a grid and marks the one at `activeIndex`. An option without sub-options is
 * a plain radio button, which reports its press at once; any other becomes a `SubMenu`, which
 * reports only when a sub-option is chosen. Both paths end in `onItemPress`, and the mark moves
 * when the parent passes a new index.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { type ListOption, SubMenu, type SubOption } from './SubMenu';

interface TouchableListProps {
  theme: ThemeData;
  options: readonly ListOption[];
  /** The index of the selected option; -1 for none. */
  activeIndex: number;
  /** The value of the selected sub-option, which is highlighted in its menu. */
  defaultSubValue?: number;
  /**
   * A plain button leaves out `subIndex` and `subOption`; a menu passes both. Pressing the option
   * that is already selected is reported again.
   */
  onItemPress: (
    index: number,
    option: ListOption,
    subIndex?: number,
    subOption?: SubOption,
  ) => void;
}

/** Buttons in rows of four, of which one can be selected. The parent holds the selection. */
export const TouchableList = memo(
  ({ theme, options, activeIndex, defaultSubValue, onItemPress }: TouchableListProps) => {
    const { brand, brandTint, field, textSoft, surface } = coloursOf(theme);
    // Plain buttons and menus take their styles from here, so that both kinds look alike in the
    // same state.
    const optionStyles = (isActive: boolean) => ({
      button: [
        styles.button,
        isActive
          ? { borderColor: brand, backgroundColor: brandTint }
          : { borderColor: field, backgroundColor: surface },
      ],
      label: [styles.label, isActive && styles.active, { color: isActive ? brand : textSoft }],
      menu: { backgroundColor: brandTint },
    });
    return (
      <View role="radiogroup" style={styles.list}>
        {options.map((option, index) => {
          const isActive = index === activeIndex;
          const style = optionStyles(isActive);
          // The option's value is the React key and must be unique in the list. Each menu gets the
          // same `defaultSubValue`, including those of inactive options; a menu that doesn't offer
          // it keeps its own last choice.
          return (
            <View key={option.value.value} style={styles.cell}>
              {option.subs.length === 0 ? (
                <Pressable
                  hitSlop={4}
                  role="radio"
                  aria-checked={isActive}
                  onPress={() => onItemPress(index, option)}
                  style={style.button}
                >
                  <PText numberOfLines={1} style={style.label}>
                    {option.value.label}
                  </PText>
                </Pressable>
              ) : (
                <SubMenu
                  item={option}
                  style={style}
                  active={isActive}
                  normalColor={textSoft}
                  selectColor={brand}
                  defaultSubValue={defaultSubValue}
                  onSelectItem={(subOption, subIndex) =>
                    onItemPress(index, option, subIndex, subOption)
                  }
                />
              )}
            </View>
          );
        })}
      </View>
    );
  },
);

/**
 * Each cell has half the gap on either side, and the list's negative margin cancels the outer
 * halves. In a parent 400 wide the list is 406, a cell 101.5 and a button 95.5: four buttons and
 * three gaps of 6 make 400 again.
 */
const GAP = 6;

/**
 * `button` is a row because `SubMenu` puts a triangle beside the label. `flexShrink` lets a long
 * label give way, so that the triangle keeps its place.
 */
const styles = StyleSheet.create({
  list: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -GAP / 2 },
  cell: { width: '25%', marginTop: 8, paddingHorizontal: GAP / 2 },
  button: {
    width: '100%',
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
  },
  label: { flexShrink: 1, fontSize: 13 },
  active: { fontWeight: Constants.bold },
});
