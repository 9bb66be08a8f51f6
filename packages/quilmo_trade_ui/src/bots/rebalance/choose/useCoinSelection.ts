import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useMemo, useState } from 'react';
import { toast } from '../../../kit/feedback/toast';

export const MAX_COINS = 10;

/** The coins that the user has chosen for a basket, by names such as "BTC". */
export type CoinMap = ReadonlyMap<string, ExchangeSymbol>;

const coinMapOf = (coins: readonly ExchangeSymbol[]): CoinMap =>
  new Map(coins.map((coin) => [coin.base, coin]));

/** The selected coins of a basket, in the order in which the user selected them. */
export const useCoinSelection = (initialCoins: readonly ExchangeSymbol[] = []) => {
  const $st = useStr();
  const [coins, setCoins] = useState(initialCoins);
  const chosen = useMemo(() => coinMapOf(coins), [coins]);

  const toggle = (coin: ExchangeSymbol): void => {
    if (chosen.has(coin.base)) setCoins(coins.filter(({ base }) => base !== coin.base));
    else if (coins.length < MAX_COINS) setCoins([...coins, coin]);
    else toast($st('max_coins_count_added_error_tip', { max: MAX_COINS }));
  };
  return { coins, chosen, isFull: coins.length >= MAX_COINS, toggle, setCoins };
};
