import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { AppAction } from './AppAction';
import { TYPE_TRADE_SELECTED_DATA_UPDATE } from './actionTypes';
import type { KeyInfo } from './keyInfoSlice';
import { useAppSelector } from './useAppSelector';

/** The user's selection on the trading screens: a key, spot or futures, and a pair. */
export interface TradeSelectedInfo {
  keyInfo: KeyInfo;
  isFuture: boolean;
  symbol: ExchangeSymbol;
}

export interface TradeSelectedData {
  isInitialized: boolean;
  /** The selected key and pair; undefined while no key is imported. */
  tradeSelectedInfo?: TradeSelectedInfo;
}

export function tradeSelectedDataReducer(
  state: TradeSelectedData = { isInitialized: false },
  action: AppAction,
): TradeSelectedData {
  return action.type === TYPE_TRADE_SELECTED_DATA_UPDATE
    ? { ...action.data, isInitialized: true }
    : state;
}

export const useTradeSelectedData = () => useAppSelector((state) => state.tradeSelectedData);

export const useTradeSelectedInfo = () =>
  useAppSelector((state) => state.tradeSelectedData.tradeSelectedInfo);
