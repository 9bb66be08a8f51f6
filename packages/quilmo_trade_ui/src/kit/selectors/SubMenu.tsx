import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { PText } from '../text/PText';
import { DropDownView } from './DropDownView';

export interface SubOption {
  value: number;
  label: string;
}

export interface ListOption {
  value: SubOption;
  /**
   * The choices in the option's menu. An option with an empty list is a plain button without a
   * menu.
   */
  subs: readonly SubOption[];
}

interface SubMenuProps {
  item: ListOption;
  /** The styles of the option, which the parent chooses by whether the option is selected. */
  style: {
    button: StyleProp<ViewStyle>;
    label: StyleProp<TextStyle>;
    menu: StyleProp<ViewStyle>;
  };
  active: boolean;
  normalColor: string;
  selectColor: string;
  defaultSubValue?: number;
  onSelectItem: (subOption: SubOption, subIndex: number) => void;
}

/** An option that opens a menu of sub-options. Only a choice in the menu selects the option. */
export const SubMenu = ({
  item,
  style,
  active,
  normalColor,
  selectColor,
  defaultSubValue,
  onSelectItem,
}: SubMenuProps) => {
  const { subs, value } = item;
  const [width, setWidth] = useState<number>();
  const [selectedIndex, setSelectedIndex] = useState(0);
  const [lastProps, setLastProps] = useState<Pick<SubMenuProps, 'item' | 'defaultSubValue'>>();
  if (item !== lastProps?.item || defaultSubValue !== lastProps.defaultSubValue) {
    setLastProps({ item, defaultSubValue });
    // A value that the menu doesn't offer leaves the last choice.
    const index = subs.map<number | undefined>((sub) => sub.value).lastIndexOf(defaultSubValue);
    if (index >= 0) setSelectedIndex(index);
  }

  const label = (active && subs[selectedIndex]?.label) || value.label;
  return (
    <DropDownView
      style={styles.container}
      contentStyle={[styles.menu, { width }, style.menu]}
      dropDownItems={subs.map((sub, index) => ({
        key: String(sub.value),
        children: (setOpen) => (
          <TouchableOpacity
            accessibilityRole="menuitem"
            onPress={() => {
              setOpen(false);
              setSelectedIndex(index);
              onSelectItem(sub, index);
            }}
            style={styles.row}
          >
            <PText
              style={[styles.text, { color: index === selectedIndex ? selectColor : normalColor }]}
            >
              {sub.label}
            </PText>
          </TouchableOpacity>
        ),
      }))}
    >
      <View style={style.button} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <PText numberOfLines={1} style={style.label}>
          {label}
        </PText>
        <View style={[styles.triangle, { borderTopColor: active ? selectColor : normalColor }]} />
      </View>
    </DropDownView>
  );
};

const styles = StyleSheet.create({
  container: { width: '100%' },
  menu: { borderRadius: 12 },
  row: { height: 32, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 12, textAlign: 'center' },
  triangle: {
    width: 0,
    height: 0,
    marginLeft: 4,
    borderTopWidth: 6,
    borderLeftWidth: 4,
    borderRightWidth: 4,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
});
