/*
 * Shows a full-screen list of choices, taking the title, the rows, the checked id and the callback
 * from the route parameters. A tap on a row goes through `choose`, which leaves the page unless
 * the item's `disable` is set, and then passes the item to `onCheck`. The page holds no selection
 * of its own, so the check mark follows `checkedId` and doesn't move with a tap. The close button
 * goes back without calling `onCheck`.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import closeCircle from '../../resource/images/icon/close_circle_1.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { useRouteParams } from '../host/useRouteParams';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import type { CheckItem } from './CheckItem';
import { CheckItemView } from './CheckItemView';

export interface CheckItemPageParams {
  title: string;
  /**
   * Compared with `===`, so the type counts as well: a `checkedId` of `'1'` doesn't check an item
   * whose id is `1`.
   */
  checkedId: CheckItem['id'];
  itemList: readonly CheckItem[];
  onCheck: (item: CheckItem) => void;
}

export const CheckItemPage = () => {
  const theme = useTheme();
  const str = useStr();
  const navigation = useNavigation();
  const { title, checkedId, itemList = [], onCheck } = useRouteParams<CheckItemPageParams>();

  const choose = (item: CheckItem) => {
    if (!item.disable) {
      navigation.goBack();
    }
    // Runs for items with `disable` too; for the others, `goBack` has already been called by then.
    onCheck?.(item);
  };

  return (
    <View style={[styles.page, { backgroundColor: theme.c_FFFFFF_000000 }]}>
      <ScrollView contentContainerStyle={styles.choices}>
        <PText role="heading" style={[styles.title, { color: theme.colorTextAccent }]}>
          {title}
        </PText>
        {itemList.map((item) => (
          <CheckItemView
            key={item.id}
            data={item}
            checked={item.id === checkedId}
            onPress={() => choose(item)}
            style={styles.item}
          />
        ))}
      </ScrollView>
      <TouchableOpacity
        onPress={() => navigation.goBack()}
        aria-label={str('alert_close')}
        style={styles.close}
      >
        <Image source={closeCircle} style={styles.closeIcon} />
      </TouchableOpacity>
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  choices: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 20 },
  title: { fontSize: 28, lineHeight: 39, fontWeight: Constants.bold, textAlign: 'center' },
  item: { marginTop: 18 },
  close: { alignSelf: 'center', marginBottom: 50 + Constants.safeBottom },
  closeIcon: { width: 54, height: 54 },
});
