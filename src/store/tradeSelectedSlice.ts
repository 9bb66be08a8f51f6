/*
 * Keeps the key and pair selected for trading in the store and gives components access to them.
 */
import type { AppAction } from './AppAction';
import type { TradeSelectedData } from './AppStoreState';
import { TYPE_TRADE_SELECTED_DATA_UPDATE } from './actionTypes';
import { useAppSelector } from './useAppSelector';

export function tradeSelectedDataReducer(
  state: TradeSelectedData = { isInitialized: false },
  action: AppAction,
): TradeSelectedData {
  // Set after the spread, so each update marks the data as initialized, even one without a
  // selection.
  return action.type === TYPE_TRADE_SELECTED_DATA_UPDATE
    ? { ...action.data, isInitialized: true }
    : state;
}

export const useTradeSelectedData = () => useAppSelector((state) => state.tradeSelectedData);

export const useTradeSelectedInfo = () =>
  useAppSelector((state) => state.tradeSelectedData.tradeSelectedInfo);
