import { MIN_ORDER } from '../exchangeRules';
import type { MarketSnapshot } from './ledger';

/** The minimum value of an order, in `coin`. */
export const minOrderIn = (coin: string, { price }: MarketSnapshot): number =>
  MIN_ORDER / price(coin, 'USDT');
