import { LEAST_ORDER } from '../exchangeRules';
import type { Moment } from './books';

/** The least worth of an order, in the coin that it is paid with. */
export const leastOrderIn = (coin: string, { price }: Moment): number =>
  LEAST_ORDER / price(coin, 'USDT');
