import { isNumber, isRecordWith, listOf, ObservableUtils } from '@kestrelvane/trade_lib';
import { map } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { useCoinQuery } from '../useCoinQuery';

/** A trade that is large for its coin. */
export interface BigOrder {
  /** Time of the trade, in seconds since 1970. */
  tm: number;
  /** Price in dollars. */
  price: number;
  amount: number;
  /** Side of the trade: 1 for a purchase, anything else for a sale. */
  bids?: number;
}

const isBigOrder = isRecordWith<BigOrder>({ tm: isNumber });

/**
 * Creates a request for the trades since midnight in the device's time zone, not for those of the
 * last 24 hours.
 */
const createRequest = (path: string) => (base: string, end: number) =>
  ObservableUtils.get<unknown>(`${getHostConfig().tradeHost}/${path}`, {
    base,
    start: Math.floor(new Date(end * 1000).setHours(0, 0, 0, 0) / 1000),
    end,
  }).pipe(map((response) => listOf(response, 'trades', isBigOrder)));

const fetchSuperBigOrders = createRequest('query_super_big_trades');
const fetchBigOrders = createRequest('query_coin_big_trades');

/** The large trades of today, or with `superBig` the largest; undefined until they have loaded. */
export const useBigOrders = (
  base: string,
  superBig: boolean,
  refreshStamp = 0,
): BigOrder[] | undefined =>
  useCoinQuery(base, superBig ? fetchSuperBigOrders : fetchBigOrders, refreshStamp);
