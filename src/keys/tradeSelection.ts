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
import { loadDataProviders } from '../markets/loadDataProviders';
import { loadSymbols } from '../markets/symbols/loadSymbols';
import { TYPE_TRADE_SELECTED_DATA_UPDATE } from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import type { KeyInfo } from '../store/keyInfoSlice';
import type { TradeSelectedInfo } from '../store/tradeSelectedSlice';
import {
  choiceOf,
  chooseIsFuture,
  chooseKey,
  chooseSymbol,
  parseChoice,
  type TradeChoice,
} from './tradeChoice';

const STORAGE_KEY = 'CONFIG_KEY_TRADE_SELECTED_INFO';

interface Derivation {
  keyInfos: readonly KeyInfo[];
  override?: TradeChoice;
  running: Subscription;
}

/** The one that `updateTradeSelectedInfo` has under way. */
let derivation: Derivation | undefined;

const signedInUser = () => getStore().getState().accountInfo.userId;

function select(tradeSelectedInfo: TradeSelectedInfo | undefined): void {
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo });
  LocalStorage.setObject(STORAGE_KEY, choiceOf(tradeSelectedInfo));
}

/** Once something is selected, that is the choice: the device may have had no room to keep it. */
function lastChoice(): Observable<TradeChoice> {
  const { isInitialized, tradeSelectedInfo } = getStore().getState().tradeSelectedData;
  return isInitialized
    ? of(choiceOf(tradeSelectedInfo))
    : LocalStorage.getObject(STORAGE_KEY).pipe(map(parseChoice));
}

function overlay(last: TradeChoice, override: TradeChoice): TradeChoice {
  // A base alone names no pair, least of all together with the quote of another one.
  return override.base ? { ...last, quote: '', ...override } : { ...last, ...override };
}

/** Gives null when the exchange lists no pair, or the user has signed out meanwhile. */
function deriveSelection(
  keyInfos: readonly KeyInfo[],
  override: TradeChoice = {},
): Observable<TradeSelectedInfo | null> {
  const userId = signedInUser();
  return lastChoice().pipe(
    concatMap((last) => {
      const choice = overlay(last, override);
      const keyInfo = chooseKey(keyInfos, choice.keyId);
      if (!keyInfo) throw 'no key to select';
      const isFuture = chooseIsFuture(keyInfo.exchange, choice.isFuture);
      return requestWithRetry(
        () =>
          // Without a key there is nothing to trade with, and nothing to load for it.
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
          return symbol && signedInUser() === userId ? { keyInfo, isFuture, symbol } : null;
        }),
      );
    }),
    take(1),
  );
}

function startDerivation(keyInfos: readonly KeyInfo[], override?: TradeChoice): void {
  derivation?.running.unsubscribe();
  const started: Derivation = { keyInfos, override, running: new Subscription() };
  derivation = started;
  started.running.add(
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

/** Makes the user's own pick the selection. */
export function setTradeSelectedInfo(selected?: TradeSelectedInfo): void {
  select(selected);
  // What is being derived began before the pick, and would undo it.
  if (derivation) startDerivation(derivation.keyInfos);
}

/**
 * For screens that go on once the selection stands. The list must hold a key. Gives null, and
 * leaves the selection as it is, when there is no pair to select.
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

/** Leaves the futures market. A key or pair that is on its way to be selected stays asked for. */
export const selectSpotMarket = (keyInfos: readonly KeyInfo[], keyId: string): void =>
  startDerivation(keyInfos, { keyId, ...derivation?.override, isFuture: false });

/** Selects anew from the keys and the stored choice; `override` asks for a key, market or pair. */
export function updateTradeSelectedInfo(
  keyInfos: readonly KeyInfo[],
  override?: TradeChoice,
): void {
  if (keyInfos.length > 0) {
    // A refresh of the keys must not lose what the user has just asked for.
    startDerivation(keyInfos, override ?? derivation?.override);
    return;
  }
  derivation?.running.unsubscribe();
  derivation = undefined;
  select(undefined);
}
