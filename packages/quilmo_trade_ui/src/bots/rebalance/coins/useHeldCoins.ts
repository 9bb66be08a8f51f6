import { requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { useEffect, useEffectEvent } from 'react';
import type { CopiedBasket } from '../../create/BaseTradingProps';
import { SRChooseCoinTools } from './SRChooseCoinTools';

/**
 * Calls `onLoaded` with the coins that a bot holds, as soon as the exchange's list of pairs is
 * loaded. The `bot` that it receives lacks the removed coins, too: both lists have the same order.
 */
export const useHeldCoins = (
  bot: CopiedBasket | undefined,
  tradeAPI: TradeAPIImpl | undefined,
  onLoaded: (coins: SRCoinEntry[], bot: CopiedBasket) => void,
): void => {
  const onCoins = useEffectEvent(onLoaded);
  useEffect(() => {
    if (!bot || !tradeAPI) return undefined;
    const subscription = requestWithRetry(() => tradeAPI.getRawSymbols(), {
      name: 'coins of a basket',
    }).subscribe(() => {
      const held = bot.coins.filter(({ isDeleted }) => !isDeleted);
      const coins = held.map(({ base, percent }, index) => ({
        index,
        symbol: SRChooseCoinTools.getSymbol(base, tradeAPI),
        percent: percent ?? '0',
      }));
      onCoins(coins, { ...bot, coins: held });
    });
    return () => subscription.unsubscribe();
  }, [bot, tradeAPI]);
};
