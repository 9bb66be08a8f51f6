/*
 * Renders a small box with the current number of price decimals, which opens a drop-down of
 * choices. The component doesn't store the selection: the parent passes it in as `value`, and a
 * tapped item reports its number through `onChoose`. The box therefore shows a new number only
 * after the parent has rendered again with it.
 */
import { useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { DropDownView } from '../../kit/selectors/DropDownView';
import { PText } from '../../kit/text/PText';

interface PrecisionMenuProps {
  bgColor: string;
  textColor: string;
  /** The selected number of decimals. */
  value: number;
  /** The decimals of the pair's prices. The menu offers this number and all lower numbers. */
  maxDecimals: number;
  /**
   * Receives a whole number from 0 to `maxDecimals`. It is also called when the user taps the
   * value that is already selected.
   */
  onChoose: (decimals: number) => void;
}

/** Shows the price decimals of an order book. A tap opens the menu of other values. */
export const PrecisionMenu = ({
  bgColor,
  textColor,
  value,
  maxDecimals,
  onChoose,
}: PrecisionMenuProps) => (
  <DropDownView
    title={`${useStr()('order_book_decimals')}: ${value}`}
    style={styles.anchor}
    contentStyle={{ backgroundColor: bgColor }}
    dropDownItems={Array.from({ length: maxDecimals + 1 }, (_, decimals) => ({
      key: String(decimals),
      // Items are functions because the drop-down holds the open state and hands its setter to
      // each of them. With `maxDecimals` 2, the items are 0, 1 and 2.
      children: (setOpen: (isOpen: boolean) => void) => (
        <TouchableOpacity
          accessibilityRole="menuitem"
          style={styles.item}
          touchViewStyle={styles.itemContent}
          onPress={() => {
            onChoose(decimals);
            setOpen(false);
          }}
        >
          <PText style={[styles.itemText, { color: textColor }]}>{decimals}</PText>
        </TouchableOpacity>
      ),
    }))}
  >
    <View style={[styles.box, { borderColor: textColor }]}>
      <PText style={[styles.figure, { color: textColor }]}>{value}</PText>
    </View>
  </DropDownView>
);

const styles = StyleSheet.create({
  anchor: { justifyContent: 'center' },
  box: {
    width: 12,
    height: 12,
    borderWidth: 1,
    borderRadius: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  figure: { fontSize: 8, lineHeight: 10 },
  item: { width: 80, height: 32, alignItems: 'center', justifyContent: 'center' },
  itemContent: { justifyContent: 'center' },
  itemText: { fontSize: 14 },
});
