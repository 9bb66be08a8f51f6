/*
 * Shows the entries of GridTypeList as radio buttons in a bottom sheet, with the current one
 * marked. A press hands the entry to the caller and then dismisses the sheets. The component keeps
 * no state of its own, so the mark depends on selectItem alone.
 */
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { GridTypeList } from '../../bots/separate/form/useGridType';
import CloseSheetButton from '../../kit/sheets/CloseSheetButton';
import { SheetScrollView } from '../../kit/sheets/SheetScrollView';
import { useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import check from '../../resource/images/check.png';

/**
 * Derived from the list, so an entry added there is accepted here without a change to the types.
 */
type GridTypeItem = (typeof GridTypeList)[number];

interface GridTypeBottomSheetProps {
  /**
   * Only the type is needed to find the marked row; the caller need not pass the list's own
   * object.
   */
  selectItem: Pick<GridTypeItem, 'type'>;
  onPressItem: (item: GridTypeItem) => void;
}

/** Lets the user choose how the prices of a ladder are spaced. */
export const GridTypeBottomSheet = ({ selectItem, onPressItem }: GridTypeBottomSheetProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const appSheet = useAppSheet();
  // The caller learns of the choice before the sheets go. A press on the row already chosen takes
  // the same path and reports that entry again.
  const choose = (item: GridTypeItem) => {
    onPressItem(item);
    appSheet.dismissAll();
  };
  return (
    <SheetScrollView contentContainerStyle={styles.content}>
      <PText role="heading" style={styles.title}>
        {str('manual_trade_choose_grid_type_title')}
      </PText>
      <View role="radiogroup" style={styles.rows}>
        {GridTypeList.map((item) => {
          // Compared by type and not by identity, so a copy of an entry is marked as well.
          const isChosen = item.type === selectItem.type;
          return (
            <Pressable
              key={item.type}
              role="radio"
              aria-checked={isChosen}
              onPress={() => choose(item)}
              style={[styles.row, isChosen && styles.chosen]}
            >
              <PText style={styles.name}>{str(item.name)}</PText>
              {isChosen && <Image source={check} style={styles.check} />}
            </Pressable>
          );
        })}
      </View>
      <CloseSheetButton />
    </SheetScrollView>
  );
};

/**
 * The content centres its children, and the rows stretch against that to the full width. A chosen
 * row changes its colours but not its border width, so nothing moves when the mark does.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    content: {
      alignItems: 'center',
      paddingTop: 20,
      paddingHorizontal: 28,
      paddingBottom: Constants.bottomOffset,
    },
    title: { fontSize: 20, fontWeight: Constants.bold, color: colours.text },
    rows: { alignSelf: 'stretch', marginTop: 24, marginBottom: 40, gap: 12 },
    row: {
      height: 56,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: 16,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: colours.edge,
    },
    chosen: { borderColor: colours.brand, backgroundColor: colours.brandTint },
    name: { fontSize: 15, fontWeight: Constants.bold, color: colours.text },
    check: { width: 16, height: 12, tintColor: colours.brand },
  });
};
