import { MIN_ORDER } from '../exchangeRules';
import type { MarketSnapshot } from './ledger';

/** Returns the minimum value of an order, converted into `coin`. */
export const minOrderIn = (coin: string, { price }: MarketSnapshot): number =>
  MIN_ORDER / price(coin, 'USDT');
