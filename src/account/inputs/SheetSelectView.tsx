/*
 * Draws the content of a bottom sheet in which the user picks one of several rows. It holds no
 * state of its own: the caller says which id is checked, and a tap hands the whole item back
 * through `onCheck`. The close button dismisses the sheets without calling `onCheck`, so closing
 * leaves the choice as it was.
 */
import { SheetContentWrap, useAppSheet } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import checkIcon from '../../images/ic_check.png';

/**
 * `Id` can be narrowed to a union of strings. `onCheck` then returns that narrow type, so callers
 * need no cast.
 */
export interface ChoiceItem<Id extends string = string> {
  id: Id;
  title: string;
  disable?: boolean;
}

interface SheetSelectViewProps<Item extends ChoiceItem> {
  title?: string;
  checkedId?: string;
  itemList: readonly Item[];
  /** Called with the user's choice. The sheet stays open until the screen closes it. */
  onCheck: (item: Item) => void;
}

/**
 * Height to pass when presenting the sheet. The safe area is added to the 420, so a bottom inset
 * of 34 gives 454.
 */
export const SELECT_SHEET_HEIGHT = 420 + Constants.safeBottom;

export const SheetSelectView = <Item extends ChoiceItem>({
  title = '',
  checkedId,
  itemList,
  onCheck,
}: SheetSelectViewProps<Item>) => {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  return (
    <SheetContentWrap
      title={title}
      onClose={() => sheet.dismissAll()}
      content={
        <View style={styles.rows} role="radiogroup">
          {itemList.map((item) => {
            // Without a `checkedId`, no row is checked. The checked row stays pressable, so
            // `onCheck` may also report the id that is already chosen.
            const isChecked = item.id === checkedId;
            return (
              <Pressable
                key={item.id}
                role="radio"
                aria-checked={isChecked}
                style={[styles.row, isChecked && styles.checkedRow]}
                onPress={() => onCheck(item)}
              >
                <Text style={[styles.text, isChecked && styles.checkedText]}>{item.title}</Text>
                {isChecked && (
                  <Image
                    source={checkIcon}
                    style={styles.check}
                    tintColor={styles.checkedText.color}
                  />
                )}
              </Pressable>
            );
          })}
        </View>
      }
    />
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    rows: { marginTop: 24, gap: 12 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      height: 56,
      paddingHorizontal: 16,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    checkedRow: { backgroundColor: colours.brandTint },
    text: { flex: 1, fontSize: 16, color: colours.text },
    checkedText: { fontWeight: Constants.bold_600, color: colours.brand },
    check: { width: 20, height: 20 },
  });
};
