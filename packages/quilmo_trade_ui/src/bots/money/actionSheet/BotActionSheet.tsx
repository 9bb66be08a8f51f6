import { useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import CloseSheetButton from '../../../kit/sheets/CloseSheetButton';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { Constants } from '../../../kit/text/Constants';
import { type ActionSheetItem, FSAActionSheetItemView } from './FSAActionSheetItemView';

interface BotActionSheetProps<Action extends string> {
  items: readonly ActionSheetItem<Action>[];
  onAction: (type: Action) => void;
}

/** The "more" sheet of a running bot: what else can be done with it. */
export const BotActionSheet = <Action extends string>({
  items,
  onAction,
}: BotActionSheetProps<Action>) => (
  <View style={styles.page}>
    <SheetScrollView style={styles.scroll}>
      <SheetTitle title={useStr()('fsa_action_sheet_more')} />
      {items.map((item) => (
        <FSAActionSheetItemView
          key={item.type}
          item={item}
          itemOnPress={({ type }) => onAction(type)}
        />
      ))}
    </SheetScrollView>
    <View style={styles.foot}>
      <CloseSheetButton />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
  foot: { alignItems: 'center', paddingTop: 8, paddingBottom: Constants.bottomOffset },
});
