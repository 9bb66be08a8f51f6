import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { setTradeSelectedInfo } from '../keys/tradeSelection';
import type { TradeSelectedInfo } from '../store/AppStoreState';
import { getStore } from '../store/dispatch';

/**
 * Selects the pair that the user has picked, unless another key was selected while the picker was
 * open.
 */
export const selectPair = (
  { keyInfo, isFuture }: TradeSelectedInfo,
  picked: ExchangeSymbol,
): void => {
  // Reads the selection again: since the picker opened, the user may have signed out, or a sync may
  // have replaced the key's record.
  const { tradeSelectedInfo: current } = getStore().getState().tradeSelectedData;
  if (current?.keyInfo.key_id !== keyInfo.key_id || current.isFuture !== isFuture) return;
  const { base, quote } = current.symbol;
  if (picked.base === base && picked.quote === quote) return;
  setTradeSelectedInfo({ ...current, symbol: picked });
};
