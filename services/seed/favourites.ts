import type { FavouritePair, PriceAlarm, ServicesState } from '../state';
import { DEMO_USER } from './users';

const onExchange = (exchange: string, bases: string): FavouritePair[] =>
  bases.split(' ').map((base) => ({ exchange, base, quote: 'USDT' }));

/**
 * The favourite pairs of the demo user. The user also holds BTC on Kucoin, and has grids on BTC
 * there and on XRP on OKEx.
 */
export const seedFavourites: FavouritePair[] = [
  ...onExchange('kucoin', 'BTC ETH SOL ADA LINK DOT ATOM UNI NEAR AAVE'),
  ...onExchange('binance', 'BTC ETH BNB XRP DOGE BTC.SWAP AVAX LTC SUI SHIB PEPE TRX'),
  { exchange: 'binance', base: 'ETH', quote: 'BTC' },
  ...onExchange('okex', 'BTC XRP BCH XLM TON HBAR FIL'),
];

const alarmPairs: Pick<PriceAlarm, 'exchange' | 'base' | 'quote'>[] = [
  ...onExchange('kucoin', 'SOL'),
  ...onExchange('binance', 'DOGE'),
];

/** Creates alarms at prices far above the current ones, so that they stay pending. */
export function seedAlarms(state: ServicesState): void {
  state.alarms = alarmPairs.map((pair, index) => ({
    ...pair,
    id: index + 1,
    userId: DEMO_USER,
    price: Number(((state.prices.coins.get(pair.base)?.price ?? 1) * 1.8).toPrecision(4)),
    direction: 1,
    status: 'pending',
    create_time: Math.floor(Date.now() / 1000) - 86_400,
  }));
}
