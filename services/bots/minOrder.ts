import { MIN_ORDER } from '../exchangeRules';
import type { MarketSnapshot } from './ledger';

/** The least worth of an order, in the coin that it is paid with. */
export const minOrderIn = (coin: string, { price }: MarketSnapshot): number =>
  MIN_ORDER / price(coin, 'USDT');
