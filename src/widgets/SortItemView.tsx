/*
 * Draws a column heading with one or two sort options. The parent holds the current sort: a tap
 * passes the result of `nextSort` to `setSort`, and the arrows follow once the parent hands the
 * new value back as `sort`.
 */
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/** A value by which the user can sort a list, such as the price. `title` is the button's text. */
export interface SortParam<Sort extends string> {
  title: string;
  /**
   * An option counts as active when `sort` equals either of its two values, so two options in one
   * heading must not share a value.
   */
  sortAsc: Sort;
  sortDesc: Sort;
  /** Whether the first tap sorts in ascending order. */
  defaultAsc: boolean;
}

interface SortItemViewProps<Sort extends string> {
  sort: Sort;
  setSort: (sort: Sort) => void;
  sortParam: SortParam<Sort>;
  /**
   * A second sort option in the same column. With two options, only the active one shows its
   * arrows.
   */
  sortParam2?: SortParam<Sort>;
  style?: StyleProp<ViewStyle>;
}

/**
 * Returns the order that a tap asks for. With `defaultAsc` false, repeated taps give `sortDesc`,
 * `sortAsc`, `sortDesc` and so on; no tap turns sorting off.
 */
const nextSort = <Sort extends string>(
  sort: Sort,
  { sortAsc, sortDesc, defaultAsc }: SortParam<Sort>,
): Sort => {
  const [first, second] = defaultAsc ? [sortAsc, sortDesc] : [sortDesc, sortAsc];
  // Everything except `first` leads to `first`: the option's second order as well as a sort that
  // belongs to another option.
  return sort === first ? second : first;
};

export function SortItemView<Sort extends string>({
  sort,
  setSort,
  sortParam,
  sortParam2,
  style,
}: SortItemViewProps<Sort>) {
  const styles = useStyle(createStyles);

  // Called as a function, not rendered as a component: a component defined here would be a new
  // type on each render, and React would remount the button.
  const option = (param: SortParam<Sort>) => {
    const { title, sortAsc, sortDesc } = param;
    // Both flags are false while the list is sorted by something else. A single option then shows
    // two faint arrows, and one of a pair shows none.
    const isUp = sort === sortAsc;
    const isDown = sort === sortDesc;
    return (
      <Pressable
        style={styles.option}
        hitSlop={{ top: 16, right: 8, bottom: 16, left: 8 }}
        role="radio"
        aria-checked={isUp || isDown}
        onPress={() => setSort(nextSort(sort, param))}
      >
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        {(!sortParam2 || isUp || isDown) && (
          <View style={[styles.arrows, sortParam2 && styles.besideOther]}>
            <View style={[styles.arrow, styles.up, isUp && styles.activeUp]} />
            <View style={[styles.arrow, styles.down, isDown && styles.activeDown]} />
          </View>
        )}
      </Pressable>
    );
  };

  return (
    <View style={[styles.options, style]}>
      {option(sortParam)}
      {sortParam2 && <Text style={styles.title}>/</Text>}
      {sortParam2 && option(sortParam2)}
    </View>
  );
}

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The arrows are triangles made of borders: the box itself has no size, and the transparent side
  // borders of 3 cut the coloured border into a triangle 6 wide and 4 high. The active styles only
  // recolour that border.
  return StyleSheet.create({
    options: { flexDirection: 'row', alignItems: 'center' },
    option: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
    title: { flexShrink: 1, fontSize: 11, color: colours.textFaint },
    arrows: { marginLeft: 3, gap: 2 },
    besideOther: { marginRight: 3 },
    arrow: {
      width: 0,
      height: 0,
      borderLeftWidth: 3,
      borderRightWidth: 3,
      borderLeftColor: 'transparent',
      borderRightColor: 'transparent',
    },
    up: { borderBottomWidth: 4, borderBottomColor: colours.textFaint },
    down: { borderTopWidth: 4, borderTopColor: colours.textFaint },
    activeUp: { borderBottomColor: colours.text },
    activeDown: { borderTopColor: colours.text },
  });
};
