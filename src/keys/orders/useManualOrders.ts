import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  ManualOrderStatus,
} from '@kestrelvane/trade_lib';
import { concatMap, defer, map, type Observable } from 'rxjs';
import type { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { usePageQuery } from '../../navigation/usePageQuery';
import { type PairScope, placedManualOrderPairType } from './tradePageConstants';

const POLL_MS = 5000;
const LIMIT = 1000;

interface OrdersRequest {
  scope: PairScope;
  exchange: string;
  base: string;
  quote: string;
  isOpen: boolean;
}

/**
 * Fetches a key's manual orders. Only the operator's own exchange can list the orders of all pairs.
 */
function queryOrders(
  { api }: ExchangeDataProvider,
  request: OrdersRequest,
): Observable<ExchangeOrder[]> {
  const { scope, exchange, base, quote, isOpen } = request;
  // `mustSucceed` makes a failed request an error. Otherwise it would look like an empty list of
  // orders.
  const query = { limit: LIMIT, includeStrategy: false, mustSucceed: true };
  return exchange === ExchangeID.QUILMOV2
    ? api.queryManualOrders({
        ...query,
        ...(scope === placedManualOrderPairType.current && { symbol: { base, quote } }),
        state: ManualOrderStatus.running,
      })
    : api.queryCustomOrderPage({ ...query, base, quote, is_manual: true }, isOpen, false);
}

const isManual = ({ orderType }: ExchangeOrder) =>
  orderType === ExchangeOrderType.limit || orderType === ExchangeOrderType.market;

/**
 * The manual orders of one key, the latest first; undefined until the first answer for this key and
 * pair. A new `refreshStamp` fetches the orders at once.
 */
export function useManualOrders(
  scope: PairScope,
  keyId: string | undefined,
  exchange: string | undefined,
  base: string | undefined,
  quote: string | undefined,
  isOpen = true,
  refreshStamp = 0,
): ExchangeOrder[] | undefined {
  const isComplete = keyId && exchange && base && quote;
  return usePageQuery(
    [scope, keyId, exchange, base, quote, isOpen].join(),
    isComplete
      ? () =>
          defer(loadDataProviders).pipe(
            concatMap((providers) =>
              queryOrders(providers.getExchangeDataProviderNew(exchange, keyId), {
                scope,
                exchange,
                base,
                quote,
                isOpen,
              }),
            ),
            map((orders) =>
              orders.filter(isManual).sort((one, other) => other.timestamp - one.timestamp),
            ),
          )
      : undefined,
    { name: 'useManualOrders', pollMs: POLL_MS, refreshStamp },
  );
}
