/*
 * Draws the title above the placed orders of one key, and whatever fills their place when there
 * are none: a row for an expired key, a loading view or a short text. The caller draws the order
 * cards, so with orders present only the title appears here.
 */
import { StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useStyle } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { ExpiredKeyRow } from '../../keys/ExpiredKeyRow';
import { toDisplayName } from '../../keys/keyInfoList';
import type { KeyOrders } from '../../keys/orders/useKeyOrders';
import { createBotStyles } from './botStyles';
import { TradeTitle } from './TradeTitle';
import { HistoryTab, useOrderHistory } from './useOrderHistory';

interface ManualOrderHeaderProps {
  keyOrder: KeyOrders;
  /** Whether to show the key's name: true if the user has several keys of the exchange. */
  showKeyName: boolean;
  base: string;
  quote: string;
}

export const ManualOrderHeader = ({
  keyOrder: { keyInfo, orders },
  showKeyName,
  base,
  quote,
}: ManualOrderHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createBotStyles);
  const openHistory = useOrderHistory(base, quote);
  // The name precedes the count, so a key called "Main" with 3 orders adds "(Main)(3)" to the
  // title.
  const name = showKeyName ? `(${toDisplayName(keyInfo)})` : '';
  const count = orders ? `(${orders.length})` : '';
  // An expired key is reported only while its orders are undefined. Orders that did load are still
  // counted and shown. The history button passes this key's id, so that key is selected before the
  // page opens.
  return (
    <View>
      <TradeTitle
        title={str('trading.placed_order') + name + count}
        openHistory={() => openHistory(HistoryTab.manualOrders, keyInfo.key_id)}
      />
      {!orders &&
        (keyInfo.isExpired ? (
          <ExpiredKeyRow keyInfo={keyInfo} />
        ) : (
          <StoreLoadingView style={styles.space} />
        ))}
      {orders?.length === 0 && (
        <View style={styles.space}>
          <Text style={styles.faint}>{str('no_placed_order')}</Text>
        </View>
      )}
    </View>
  );
};
