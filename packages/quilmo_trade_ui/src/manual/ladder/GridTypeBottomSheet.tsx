/*
 * Fills a bottom sheet with one row per entry of `GridTypeList`. A tap hands the whole entry to
 * the caller and then closes the sheets; the component holds no selection of its own.
 */
import { useStr } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { GridTypeList } from '../../bots/ladder/form/useGridType';
import { OptionRow } from '../../kit/sheets/OptionRow';
import { useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { TitledSheet } from '../../kit/sheets/TitledSheet';

type GridTypeItem = (typeof GridTypeList)[number];

interface GridTypeBottomSheetProps {
  /**
   * Marking the chosen row needs just the `type`, so a caller may pass any record that has one.
   */
  selectItem: Pick<GridTypeItem, 'type'>;
  onPressItem: (item: GridTypeItem) => void;
}

/** Lets the user choose how the prices of a ladder are spaced. */
export const GridTypeBottomSheet = ({ selectItem, onPressItem }: GridTypeBottomSheetProps) => {
  const str = useStr();
  const appSheet = useAppSheet();
  // Reports the entry before closing, even if its row was chosen already.
  const choose = (item: GridTypeItem) => {
    onPressItem(item);
    appSheet.dismissAll();
  };
  return (
    <TitledSheet title={str('manual_trade_choose_grid_type_title')}>
      <View role="radiogroup">
        {GridTypeList.map((item) => (
          <OptionRow
            key={item.type}
            name={str(item.name)}
            isChosen={item.type === selectItem.type}
            onPress={() => choose(item)}
          />
        ))}
      </View>
    </TitledSheet>
  );
};
