import type { Store } from 'redux';
import type { AppAction, AppActionData, AppActionType } from './AppAction';
import type { AppStoreState } from './AppStoreState';

/**
 * Gives slices and services access to the application store. They can't import the store from
 * `AppState`, which imports them, so `AppState` passes it to `bindStore`.
 */
export type AppStore = Store<AppStoreState, AppAction>;

let boundStore: AppStore | undefined;

export function bindStore(store: AppStore): void {
  boundStore = store;
}

export function getStore(): AppStore {
  if (!boundStore) throw new Error('The application store is not made yet');
  return boundStore;
}

export function dispatch<T extends AppActionType>(type: T, data: AppActionData[T]): void {
  // TypeScript can't check here that `data` belongs to `type`, hence the cast. The signature of
  // this function ensures it.
  getStore().dispatch({ type, data } as AppAction);
}

/**
 * Runs a side effect of a reducer (a storage write, a socket) after the running dispatch: until
 * then, the store can't be read.
 */
export function afterDispatch(effect: () => void): void {
  Promise.resolve().then(effect);
}
