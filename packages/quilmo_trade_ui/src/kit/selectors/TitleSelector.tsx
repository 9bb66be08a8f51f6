/*
 * Draws a row of equally wide tabs and highlights the one whose key is `currentKey`. The parent
 * holds the selection and receives the key of each pressed tab.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { useTheme } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { OrderCardText } from '../text/OrderCardText';

interface TitleSelectorProps<Key extends string | number> {
  /**
   * The keys must also differ as strings, because 1 and '1' would become the same React key.
   */
  items: readonly { key: Key; name: string }[];
  currentKey?: Key;
  onCurrentKeyChanged: (key: Key) => void;
}

/**
 * The width of each of `count` items in a row, in percent. About 1 % of the row remains for each
 * gap.
 */
const itemWidthPercent = (count: number) =>
  count === 0 ? 100 : new SafeDecimal(100).div(count).sub(1).round().toNumber();

export const TitleSelector = <Key extends string | number>({
  items,
  currentKey,
  onCurrentKeyChanged,
}: TitleSelectorProps<Key>) => {
  // The chosen tab's background is the accent colour with the alpha digits 33 appended, which is
  // 51 / 255 = 20% opacity. This needs a theme colour in the form #RRGGBB.
  const theme = useTheme();
  // Four items get 100 / 4 - 1 = 24% each, which leaves 4% for the three gaps. `as const` keeps
  // the type a percentage; React Native's style types don't accept a plain string.
  const width = `${itemWidthPercent(items.length)}%` as const;
  return (
    <View role="tablist" style={styles.row}>
      {items.map(({ key, name }) => {
        const isChosen = key === currentKey;
        return (
          <Pressable
            key={String(key)}
            role="tab"
            aria-selected={isChosen}
            onPress={() => onCurrentKeyChanged(key)}
            hitSlop={{ top: 5, bottom: 5 }}
            style={[
              styles.item,
              { width, backgroundColor: isChosen ? `${theme.colorAccent2}33` : theme.colorBorder5 },
            ]}
          >
            <OrderCardText
              fontSize={12}
              color={isChosen ? theme.colorAccent2 : theme.colorTextAccent}
            >
              {name}
            </OrderCardText>
          </Pressable>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', width: '100%', height: 35 },
  item: { alignItems: 'center', justifyContent: 'center', borderRadius: 5 },
});
