/*
 * Shows the trade page of a pair and, below it, the placed orders grouped by key. `useKeyOrders`
 * supplies the groups, and each gets a header and one card per order. Cancelling goes through a
 * question to the user, then the API of the order's own key, and finally a new stamp that feeds
 * back into `useKeyOrders`.
 */
import { CustomOrderCard, MovedRowsShield, RowShield } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useState } from 'react';
import { View } from 'react-native';
import { askToCancelOrder, useCancelOrders } from '../../keys/orders/useCancelOrders';
import { useKeyOrders } from '../../keys/orders/useKeyOrders';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import type { KeyInfo } from '../../store/AppStoreState';
import { ManualOrderHeader } from './ManualOrderHeader';
import { TradePage } from './TradePage';

interface CoinTradeTabProps {
  exchange: string;
  base: string;
  quote: string;
}

const CoinTradeTab = ({ exchange, base, quote }: CoinTradeTabProps) => {
  // Takes a new time after a cancellation, which changes an argument of `useKeyOrders`.
  const [refreshStamp, setRefreshStamp] = useState(0);
  const keyOrders = useKeyOrders(exchange, base, quote, true, refreshStamp);
  const cancelOrders = useCancelOrders();

  // Takes the key first and the order later, so that a card only has to supply its order.
  const cancel = (keyInfo: KeyInfo) => (order: ExchangeOrder) =>
    askToCancelOrder(exchange, () => {
      const { api } = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(keyInfo);
      cancelOrders(api, [order], () => setRefreshStamp(Date.now()));
    });

  // `rowIds` follows the order on screen: a key's id, then the ids of its orders, or none while
  // they are undefined. `listKey` records which keys have orders loaded: with two keys and only
  // the first loaded it is "true,false". It changes when a key's list arrives, not when a single
  // order is added.
  return (
    <View>
      <TradePage exchange={exchange} base={base} quote={quote} />
      <MovedRowsShield
        rowIds={keyOrders.flatMap(({ keyInfo, orders = [] }) => [
          keyInfo.key_id,
          ...orders.map(({ id }) => id),
        ])}
        listKey={keyOrders.map(({ orders }) => Boolean(orders)).join()}
      >
        {keyOrders.map((keyOrder) => (
          <View key={keyOrder.keyInfo.key_id}>
            <ManualOrderHeader
              keyOrder={keyOrder}
              showKeyName={keyOrders.length > 1}
              base={base}
              quote={quote}
            />
            {keyOrder.orders?.map((order) => (
              <CustomOrderCard
                key={order.id}
                exchangeOrder={order}
                onOrderCancel={cancel(keyOrder.keyInfo)}
              />
            ))}
            <RowShield />
          </View>
        ))}
      </MovedRowsShield>
    </View>
  );
};

export default CoinTradeTab;
