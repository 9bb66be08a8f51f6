import { requestWithRetry } from '@kestrelvane/trade_lib';
import {
  concatMap,
  defer,
  finalize,
  map,
  type Observable,
  of,
  Subscription,
  take,
  tap,
} from 'rxjs';
import { LocalStorage } from '../device/LocalStorage';
import { readWindowValue, saveWindowValue } from '../device/windowStorage';
import { loadDataProviders } from '../markets/loadDataProviders';
import { loadSymbols } from '../markets/symbols/loadSymbols';
import type { KeyInfo, TradeSelectedInfo } from '../store/AppStoreState';
import { TYPE_TRADE_SELECTED_DATA_UPDATE } from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import { signedInUserId } from '../store/signedInUserId';
import {
  chooseIsFuture,
  chooseKey,
  chooseSymbol,
  parseChoice,
  type TradeChoice,
  toChoice,
} from './tradeChoice';

const STORAGE_KEY = 'CONFIG_KEY_TRADE_SELECTED_INFO';

interface Derivation {
  keyInfos: readonly KeyInfo[];
  override?: TradeChoice;
  subscription: Subscription;
}

/**
 * The selection of a key, market and pair that `startDerivation` is loading; undefined when it
 * isn't loading any.
 */
let derivation: Derivation | undefined;

function select(tradeSelectedInfo: TradeSelectedInfo | undefined): void {
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo });
  const choice = toChoice(tradeSelectedInfo);
  LocalStorage.setObject(STORAGE_KEY, choice);
  saveWindowValue(STORAGE_KEY, choice);
}

/**
 * The key, market and pair that were selected last. Read from the store if possible, because a full
 * device may not have saved the latest selection. Right after the app's start, only saved ones exist:
 * that of the window, which may reload while other windows trade with other keys and pairs, and the
 * last one of all windows.
 */
function lastChoice(keyInfos: readonly KeyInfo[]): Observable<TradeChoice> {
  const { isInitialized, tradeSelectedInfo } = getStore().getState().tradeSelectedData;
  if (isInitialized) return of(toChoice(tradeSelectedInfo));
  const windowChoice = parseChoice(readWindowValue(STORAGE_KEY));
  // In another window, the key may have been deleted, or another user have signed in.
  const hasKey = keyInfos.some(({ key_id }) => key_id === windowChoice.keyId);
  return hasKey ? of(windowChoice) : LocalStorage.getObject(STORAGE_KEY).pipe(map(parseChoice));
}

function applyOverride(last: TradeChoice, override: TradeChoice): TradeChoice {
  // When the base changes, removes the quote of the last pair: the two may not belong together.
  return override.base ? { ...last, quote: '', ...override } : { ...last, ...override };
}

/**
 * Finds the key, market and pair to trade. Emits null when the exchange lists no pair, or the user
 * has signed out meanwhile.
 */
function deriveSelection(
  keyInfos: readonly KeyInfo[],
  override: TradeChoice = {},
): Observable<TradeSelectedInfo | null> {
  const userId = signedInUserId();
  return lastChoice(keyInfos).pipe(
    concatMap((last) => {
      const choice = applyOverride(last, override);
      const keyInfo = chooseKey(keyInfos, choice.keyId);
      if (!keyInfo) throw 'no key to select';
      const isFuture = chooseIsFuture(keyInfo.exchange, choice.isFuture);
      return requestWithRetry(
        () =>
          // The trade library is loaded lazily: users without a key don't need the code of the
          // exchanges.
          defer(loadDataProviders).pipe(
            concatMap((providers) =>
              loadSymbols(providers.getExchangeDataProviderByKeyInfo(keyInfo), { isFuture }),
            ),
          ),
        { name: 'updateTradeSelectedInfo getExchangeSymbols' },
      ).pipe(
        map((symbols) => {
          const symbol = chooseSymbol(symbols, choice, isFuture);
          if (!symbol) console.error('updateTradeSelectedInfo can not get symbol');
          return symbol && signedInUserId() === userId ? { keyInfo, isFuture, symbol } : null;
        }),
      );
    }),
    take(1),
  );
}

function startDerivation(keyInfos: readonly KeyInfo[], override?: TradeChoice): void {
  derivation?.subscription.unsubscribe();
  const started: Derivation = { keyInfos, override, subscription: new Subscription() };
  derivation = started;
  started.subscription.add(
    deriveSelection(keyInfos, override)
      .pipe(
        finalize(() => {
          if (derivation === started) derivation = undefined;
        }),
      )
      .subscribe({
        next: (selected) => selected && select(selected),
        error: (error) => console.error('updateTradeSelectedInfo error', error),
      }),
  );
}

export function setTradeSelectedInfo(selected?: TradeSelectedInfo): void {
  select(selected);
  // A selection that is still loading would replace the user's pick: start it again from the pick.
  if (derivation) startDerivation(derivation.keyInfos);
}

/**
 * Selects a key, market and pair like `updateTradeSelectedInfo`, for screens that continue after
 * the selection. `keyInfos` must not be empty. Emits null, and keeps the current selection, when
 * there is no pair to select.
 */
export const updateTradeSelectedInfoObservable = (
  keyInfos: readonly KeyInfo[],
  override?: TradeChoice,
): Observable<TradeSelectedInfo | null> =>
  deriveSelection(keyInfos, override).pipe(
    tap((selected) => {
      if (selected) setTradeSelectedInfo(selected);
    }),
  );

/**
 * Switches trading to the spot market. If the user has just chosen another key or pair that is
 * still loading, keeps that choice.
 */
export const selectSpotMarket = (keyInfos: readonly KeyInfo[], keyId: string): void =>
  startDerivation(keyInfos, { keyId, ...derivation?.override, isFuture: false });

/**
 * Selects the key, market and pair to trade: those selected last, with the changes in `override`.
 * Also called when the list of keys has changed, because the selected key may be gone.
 */
export function updateTradeSelectedInfo(
  keyInfos: readonly KeyInfo[],
  override?: TradeChoice,
): void {
  if (keyInfos.length > 0) {
    // A refresh of the keys must not cancel a choice that is still loading.
    startDerivation(keyInfos, override ?? derivation?.override);
    return;
  }
  derivation?.subscription.unsubscribe();
  derivation = undefined;
  select(undefined);
}
