import { ObservableUtils } from '@kestrelvane/trade_lib';
import { map } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { useCoinQuery } from '../useCoinQuery';

/** One trade that is large for its coin. */
export interface BigOrder {
  /** Seconds since 1970. */
  tm: number;
  /** In dollars. */
  price: number;
  amount: number;
  /** 1: a buy. */
  bids?: number;
}

/** Those of the current day in the phone's own time. */
const createRequest = (path: string) => (base: string, end: number) =>
  ObservableUtils.get<{ trades?: BigOrder[] } | null>(`${getHostConfig().tradeHost}/${path}`, {
    base,
    start: Math.floor(new Date(end * 1000).setHours(0, 0, 0, 0) / 1000),
    end,
  }).pipe(map((answer) => answer?.trades));

const fetchSuperBigOrders = createRequest('query_super_big_trades');
const fetchBigOrders = createRequest('query_coin_big_trades');

/** Undefined until the service has told a list. */
export const useBigOrders = (
  base: string,
  superBig: boolean,
  refreshStamp = 0,
): BigOrder[] | undefined =>
  useCoinQuery(base, superBig ? fetchSuperBigOrders : fetchBigOrders, refreshStamp);
