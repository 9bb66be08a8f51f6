/*
 * Lays out a title, an optional text and a list of choices as the content of a sheet. It keeps no
 * state: the check mark follows `checkedId`, and taps and closing go straight to the parent's
 * callbacks.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { SheetContentWrap } from '../sheets/SheetContentWrap';
import { PText } from '../text/PText';
import type { CheckItem } from './CheckItem';
import { CheckItemView } from './CheckItemView';

interface CheckItemSheetProps {
  title?: string;
  content?: string;
  /**
   * Without it no row is checked, because no item's id equals `undefined`.
   */
  checkedId?: CheckItem['id'];
  itemList: readonly CheckItem[];
  /**
   * Gets the tapped item, even if it's the checked one or has `disable` set, which has no effect
   * here.
   */
  onCheck: (item: CheckItem) => void;
  onClose: () => void;
}

/** A list of choices in a sheet. The parent closes the sheet. */
export const CheckItemSheet = ({
  title = '',
  content,
  checkedId,
  itemList,
  onCheck,
  onClose,
}: CheckItemSheetProps) => {
  const theme = useTheme();
  return (
    <SheetContentWrap
      title={title}
      onClose={onClose}
      content={
        <View>
          {content ? (
            <PText style={[styles.text, { color: theme.colorTextAccent }]}>{content}</PText>
          ) : null}
          {itemList.map((item) => (
            <CheckItemView
              key={item.id}
              data={item}
              checked={item.id === checkedId}
              onPress={() => onCheck(item)}
              style={styles.item}
            />
          ))}
        </View>
      }
    />
  );
};

const styles = StyleSheet.create({
  text: { marginTop: 10, fontSize: 16, lineHeight: 22 },
  item: { marginTop: 24 },
});
