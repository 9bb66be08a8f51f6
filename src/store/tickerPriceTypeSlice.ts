/*
 * Keeps the choice between prices in the quote coin and in the user's currency. A change is
 * dispatched by `setTickerPriceType`, and the reducer has it written to local storage.
 */
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import type { AppAction } from './AppAction';
import { TickerPriceType } from './AppStoreState';
import { TYPE_TICKER_PRICE_CURRENCY_TYPE_CHANGED } from './actionTypes';
import { afterDispatch, dispatch } from './dispatch';

export function tickerPriceTypeReducer(
  state: TickerPriceType = TickerPriceType.quote,
  action: AppAction,
): TickerPriceType {
  // Choosing the current type again leaves the state as it is and writes nothing.
  if (action.type !== TYPE_TICKER_PRICE_CURRENCY_TYPE_CHANGED || action.data === state) {
    return state;
  }
  afterDispatch(() => LocalStorage.set(LocalStorageKey.KEY_TICKER_PRICE_TYPE, action.data));
  return action.data;
}

export function setTickerPriceType(type: TickerPriceType): void {
  dispatch(TYPE_TICKER_PRICE_CURRENCY_TYPE_CHANGED, type);
}

/**
 * Restores the stored price type. Nothing calls this function: the app always starts with prices in
 * the quote coin.
 */
export function initTickerPriceType(): void {
  // Anything stored other than `fiat`, including nothing at all, counts as `quote`.
  LocalStorage.get(LocalStorageKey.KEY_TICKER_PRICE_TYPE).subscribe((stored) =>
    setTickerPriceType(
      stored === TickerPriceType.fiat ? TickerPriceType.fiat : TickerPriceType.quote,
    ),
  );
}
