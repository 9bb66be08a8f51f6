/*
 * Draws a horizontally scrolling row of tabs, in which the selected tab can open a menu of
 * sub-options. The parent holds the selected key, while the bar remembers the sub-option last
 * chosen in each menu. Both reach the parent through `onItemChanged`. An effect scrolls the
 * selected tab towards the middle once the bar and its content have been measured.
 */
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { useEffect, useRef, useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import check from '../../resource/images/check.png';
import arrowDown from '../../resource/images/icon/arrow_down.png';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { DropDownView } from './DropDownView';

interface InnerItem {
  key: string;
  name: string;
  menuItemName: string;
}

interface TopSelectorItem {
  key: string;
  name: string;
  /** Sub-options, which the selected item shows in a menu. */
  innerItem?: readonly InnerItem[];
  /**
   * The sub-option to show until the user has chosen one in this item's menu.
   */
  currentInnerKey?: string;
}

interface TopSelectorBarProps {
  items: readonly TopSelectorItem[];
  currentKey: string;
  /**
   * `innerKey` is passed only for an item with at least two sub-options.
   */
  onItemChanged: (key: string, innerKey?: string) => void;
  textStyle?: StyleProp<TextStyle>;
  selectTextStyle?: StyleProp<TextStyle>;
  selectViewStyle?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
}

/**
 * How far the touch area of each choice reaches above and below it. The bar is higher by the same
 * amount, because Android ignores touches outside of it.
 */
const TOUCH_MARGIN = 6;

/** A scrollable row of choices, which scrolls the selected one to the middle. */
export const TopSelectorBar = ({
  items,
  currentKey,
  onItemChanged,
  textStyle,
  selectTextStyle,
  selectViewStyle,
  itemStyle,
}: TopSelectorBarProps) => {
  const styles = useStyle(createStyles);
  const row = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  // `onContentSizeChange` calls the setter with a width and a height; the setter uses just the
  // first.
  const [contentWidth, setContentWidth] = useState(0);
  // The sub-option last chosen in each menu, by the item's key. It is kept while another item is
  // selected, so returning to the item restores its choice.
  const [innerKeys, setInnerKeys] = useState<Readonly<Record<string, string>>>({});

  const index = items.findIndex(({ key }) => key === currentKey);
  useEffect(() => {
    // Both widths are 0 until the first layout, and the index is -1 if no item has `currentKey`.
    // The effect runs again when any of these changes.
    if (index < 0 || !width || !contentWidth) return;
    const itemWidth = contentWidth / items.length;
    // This treats the items as equally wide, so the position is an estimate. With a bar of 300 and
    // 8 items in a content width of 800, item 4 starts at 400 and the target is 400 - (300 - 100)
    // / 2 = 300. The bar then shows 300 to 600, with the item's middle at 450.
    row.current?.scrollTo({ x: index * itemWidth - (width - itemWidth) / 2, animated: true });
  }, [index, width, contentWidth, items.length]);

  const renderItem = (item: TopSelectorItem) => {
    const { key, innerItem = [], currentInnerKey } = item;
    const isChosen = key === currentKey;
    // A choice made in the menu takes precedence over the key from the parent.
    const innerKey = innerKeys[key] ?? currentInnerKey;
    // A menu needs at least two sub-options; with one or none the item is a plain tab with its own
    // name. A missing or unknown key falls back to the first sub-option, so `inner` is defined
    // whenever there is a menu.
    const inner =
      innerItem.length > 1
        ? (innerItem.find((each) => each.key === innerKey) ?? innerItem[0])
        : undefined;
    const label = (
      <View style={[styles.item, itemStyle, isChosen && [styles.chosen, selectViewStyle]]}>
        <PText style={[styles.text, textStyle, isChosen && [styles.chosenText, selectTextStyle]]}>
          {inner?.name ?? item.name}
        </PText>
        {inner && <Image source={arrowDown} style={styles.arrow} />}
      </View>
    );
    // An unselected item with a menu is first a plain tab: one press selects it together with its
    // remembered sub-option, and only the next press can open the menu.
    if (!inner || !isChosen) {
      return (
        <Pressable
          key={key}
          role="tab"
          aria-selected={isChosen}
          onPress={() => onItemChanged(key, inner?.key)}
          hitSlop={{ top: TOUCH_MARGIN, bottom: TOUCH_MARGIN }}
        >
          {label}
        </Pressable>
      );
    }
    return (
      <DropDownView
        key={`top_select_${key}_drop`}
        style={styles.menuAnchor}
        dropDownItems={innerItem.map((choice) => ({
          key: choice.key,
          children: (setOpen) => (
            <Pressable
              role="menuitem"
              style={styles.menuRow}
              onPress={() => {
                // The update starts from the latest state and replaces one entry, so the choices
                // of the other items survive.
                setInnerKeys((keys) => ({ ...keys, [key]: choice.key }));
                // Reported even if this sub-option was already the current one.
                onItemChanged(key, choice.key);
                setOpen(false);
              }}
            >
              <PText style={styles.text}>{choice.menuItemName}</PText>
              {choice.key === inner.key && <Image source={check} style={styles.check} />}
            </Pressable>
          ),
        }))}
      >
        {label}
      </DropDownView>
    );
  };

  return (
    <ScrollView
      ref={row}
      horizontal
      role="tablist"
      snapToAlignment="start"
      showsHorizontalScrollIndicator={false}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onContentSizeChange={setContentWidth}
      style={styles.bar}
      contentContainerStyle={styles.items}
    >
      {items.map(renderItem)}
    </ScrollView>
  );
};

export default TopSelectorBar;

/**
 * With items 32 high and a touch margin of 6 above and below, the bar is 44 high. `flexGrow: 0` is
 * needed because a ScrollView otherwise grows into the free space of its parent.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    bar: { flexGrow: 0 },
    items: { alignItems: 'center', paddingVertical: TOUCH_MARGIN, paddingHorizontal: 12, gap: 8 },
    item: {
      height: 32,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 14,
      borderRadius: 20,
    },
    text: { fontSize: 13, color: colours.textSoft },
    chosen: { backgroundColor: colours.brandTint },
    chosenText: { fontWeight: Constants.bold, color: colours.brand },
    arrow: { width: 12, height: 6, tintColor: colours.textSoft },
    menuAnchor: { flex: undefined },
    menuRow: {
      minWidth: 140,
      height: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      paddingHorizontal: 16,
    },
    check: { width: 12, height: 9, tintColor: colours.brand },
  });
};
