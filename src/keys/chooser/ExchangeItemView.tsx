/*
 * Draws one row in the list of exchanges on `ImportKeyChooseExPage`. The tags for spot and futures
 * depend on the types of grid orders that the exchange supports, not on its markets in general.
 * The row keeps no state and leaves the reaction to a press to its parent.
 */
import { checkMarketSupportOrderType, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import arrowIcon from '../../images/icon/ic_right.png';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import { gridGenerations } from '../../markets/newestGridOf';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';

interface ExchangeItemViewProps {
  exchange: string;
  /**
   * Receives the exchange of the row, so that one function can serve the whole list.
   */
  onPress: (exchange: string) => void;
}

/** An exchange for which the user can import an API key, with what its bots trade. */
export const ExchangeItemView = ({ exchange, onPress }: ExchangeItemViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // Fixes the exchange, so that `some` can call this with each grid type. One supported generation
  // is enough for the spot tag, while the futures tag depends on a single type. An exchange that
  // supports none of them shows no tag.
  const runs = (type: ExchangeOrderType) => checkMarketSupportOrderType(exchange, type);
  return (
    <Pressable style={styles.row} role="button" onPress={() => onPress(exchange)}>
      <IconCoinMarket type="market" target={exchange} size={25} />
      <Text style={styles.name} numberOfLines={1}>
        {ExchangeDisplay.display(exchange)}
      </Text>
      {gridGenerations.some(runs) && (
        <Text style={styles.tag}>{str('trade_support_type_spot')}</Text>
      )}
      {runs(ExchangeOrderType.gridFuture) && (
        <Text style={styles.tag}>{str('trade_support_type_future')}</Text>
      )}
      <Image source={arrowIcon} style={styles.arrow} />
    </Pressable>
  );
};

/**
 * A long name shrinks and is cut to one line, which leaves room for the tags. The automatic margin
 * pushes the arrow to the right edge, however many tags come before it.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      height: 65,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: theme.colorDivider2,
    },
    name: {
      flexShrink: 1,
      marginLeft: 10,
      marginRight: 4,
      fontSize: 15,
      fontWeight: Constants.bold,
      color: theme.colorTextAccent,
    },
    tag: {
      marginLeft: 4,
      paddingHorizontal: 5,
      borderWidth: StyleSheet.hairlineWidth,
      borderRadius: 3,
      borderColor: theme.colorAccent,
      fontSize: 10,
      lineHeight: 15,
      color: theme.colorAccent,
    },
    arrow: { width: 16, height: 16, marginLeft: 'auto' },
  });
