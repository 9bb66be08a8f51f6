/*
 * Shows the coins that can be swapped as a list of radio rows and hands the tapped one back to the
 * screen that opened it. The list, the current choice and the callback all arrive as route
 * parameters, so this screen keeps no state of its own. A tap first reports the coin and then goes
 * back, and the opener shows the new choice.
 */
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { useRouteParams } from '../../kit/host/useRouteParams';
import { Constants } from '../../kit/text/Constants';
import { IconCoinMarket } from '../../kit/text/IconCoinMarket';
import { PText } from '../../kit/text/PText';
import type { SwapCoinItem } from './swapFigures';

interface SwapChooseCoinParams {
  /**
   * A function in route parameters cannot be serialized, so this screen depends on being opened
   * from running code and not from a saved navigation state or a link.
   */
  onChoose: (item: SwapCoinItem) => void;
  swapCoinList: readonly SwapCoinItem[];
  /**
   * Absent while no coin has been selected yet; then no row is marked.
   */
  selectItem?: SwapCoinItem;
}

interface SwapChooseCoinItemProps {
  itemData: SwapCoinItem;
  onPress: (item: SwapCoinItem) => void;
  selectItem: SwapCoinItem | undefined;
}

const SwapChooseCoinItem = ({ itemData, onPress, selectItem }: SwapChooseCoinItemProps) => {
  const styles = useStyle(createStyles);
  // Compares the names and not the objects, so the mark survives a list that was rebuilt with new
  // objects. Two items with the same base would both be marked, and would also share a list key.
  const isChosen = selectItem?.base === itemData.base;
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      style={[styles.row, isChosen && styles.chosen]}
      onPress={() => onPress(itemData)}
    >
      <IconCoinMarket target={itemData.base} size={24} />
      <PText style={styles.name}>{itemData.base}</PText>
      <View style={[styles.ring, isChosen && styles.filledRing]} />
    </Pressable>
  );
};

export const SwapChooseCoin = () => {
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { onChoose, swapCoinList, selectItem } = useRouteParams<SwapChooseCoinParams>();
  return (
    <FlatList
      data={swapCoinList}
      keyExtractor={({ base }) => `${base}SwapCoinList`}
      renderItem={({ item }) => (
        <SwapChooseCoinItem
          itemData={item}
          selectItem={selectItem}
          onPress={() => {
            // Runs before the screen closes, so the choice is already reported when the opener
            // comes back into view. The optional call lets the screen close even if the route
            // carries no callback.
            onChoose?.(item);
            navigation.goBack();
          }}
        />
      )}
      style={styles.list}
      contentContainerStyle={styles.rows}
    />
  );
};

/**
 * The border of a chosen row and its ring change colour together. The filled ring is the same
 * circle of 18 with a border of 5 instead of 1.5, which leaves a hole of 8 in the middle, so the
 * row does not shift when it is selected.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    list: { flex: 1, backgroundColor: colours.page },
    rows: { padding: 16, paddingBottom: Constants.bottomOffset, gap: 10 },
    row: {
      height: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: 16,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: colours.line,
    },
    chosen: { borderColor: colours.brand },
    name: { flex: 1, fontSize: 15, fontWeight: Constants.bold, color: colours.text },
    ring: { width: 18, height: 18, borderWidth: 1.5, borderRadius: 9, borderColor: colours.edge },
    filledRing: { borderWidth: 5, borderColor: colours.brand },
  });
};
