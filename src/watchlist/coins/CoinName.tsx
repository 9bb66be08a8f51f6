/*
 * Draws the left column of a coin's row: an optional rank, the icon, and the symbol above the
 * name. A long symbol shrinks to fit, while a long name is cut off.
 */
import { Text } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import { useRowStyles } from '../rowStyles';

interface CoinNameProps {
  symbol: string;
  name: string;
  /**
   * When it is left out, the icon moves to the start of the row. The check is for undefined, so a
   * rank of 0 would still be drawn.
   */
  rank?: number;
}

export const CoinName = ({ symbol, name, rank }: CoinNameProps) => {
  const styles = useRowStyles();
  return (
    <View style={[styles.column, own.line]}>
      {rank !== undefined && (
        <Text style={[styles.strong, own.rank]} numberOfLines={1}>
          {rank}
        </Text>
      )}
      <IconCoinMarket target={symbol} size={28} extra={name} />
      <View style={own.texts}>
        <Text style={styles.strong} numberOfLines={1} adjustsFontSizeToFit>
          {symbol}
        </Text>
        <Text style={styles.faint} numberOfLines={1}>
          {name}
        </Text>
      </View>
    </View>
  );
};

/**
 * The rank has a fixed width, so icons line up whether it has one digit or three. With its margins
 * it takes -6 + 26 + 4 = 24.
 */
const own = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  rank: { width: 26, marginLeft: -6, marginRight: 4, fontSize: 13, textAlign: 'center' },
  texts: { flex: 1, marginLeft: 8 },
});
