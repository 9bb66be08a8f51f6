import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { setTradeSelectedInfo } from '../keys/tradeSelection';
import { getStore } from '../store/dispatch';
import type { TradeSelectedInfo } from '../store/tradeSelectedSlice';

/** Trades the picked pair with the key for which it was picked, unless that one has gone meanwhile. */
export const selectPair = (
  { keyInfo, isFuture }: TradeSelectedInfo,
  picked: ExchangeSymbol,
): void => {
  // Meanwhile the user may have been signed out, or the key's record renewed.
  const { tradeSelectedInfo: current } = getStore().getState().tradeSelectedData;
  if (current?.keyInfo.key_id !== keyInfo.key_id || current.isFuture !== isFuture) return;
  const { base, quote } = current.symbol;
  if (picked.base === base && picked.quote === quote) return;
  setTradeSelectedInfo({ ...current, symbol: picked });
};
