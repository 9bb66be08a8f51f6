/*
 * Draws one exchange as a pressable row: icon, display name, a mark if the user has a key for it,
 * and an arrow. A press hands the exchange's id, not the displayed name, to the parent's callback,
 * which decides what follows. The style sheet also serves the page around the rows, which uses
 * `page` and `list` from it.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import arrowIcon from '../../images/icon/ic_right.png';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';

interface SimpleExchangeItemProps {
  /** An exchange's id. */
  item: string;
  /** Whether the user has imported a key of this exchange. */
  isBound: boolean;
  setExchange: (exchange: string) => void;
}

export const SimpleExchangeItem = ({ item, isBound, setExchange }: SimpleExchangeItemProps) => {
  const str = useStr();
  const styles = useStyle(createExchangeStyles);
  return (
    <Pressable style={styles.row} role="button" onPress={() => setExchange(item)}>
      <IconCoinMarket type="market" target={item} size={28} />
      <Text style={styles.name} numberOfLines={1}>
        {ExchangeDisplay.display(item)}
      </Text>
      {isBound && <Text style={styles.bound}>{str('bound')}</Text>}
      <Image source={arrowIcon} style={styles.arrow} tintColor={styles.bound.color} />
    </Pressable>
  );
};

/**
 * `name` takes the free width through `flex: 1` and so pushes the mark and the arrow to the right
 * edge. The row's height is fixed at 60, which is why the name is held to one line.
 */
export const createExchangeStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1, backgroundColor: colours.page },
    list: { paddingBottom: Constants.safeBottom + 24 },
    row: {
      height: 60,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colours.line,
    },
    name: { flex: 1, marginLeft: 10, fontSize: 15, color: colours.text },
    bound: { fontSize: 12, color: colours.textSoft },
    arrow: { width: 20, height: 20, marginLeft: 4 },
  });
};
