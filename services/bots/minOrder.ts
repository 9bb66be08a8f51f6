/*
 * Turns the minimum order value in USDT into an amount of the coin.
 */
import { MIN_ORDER } from '../exchangeRules';
import type { MarketSnapshot } from './ledger';

export const minOrderIn = (coin: string, { price }: MarketSnapshot): number =>
  MIN_ORDER / price(coin, 'USDT');
