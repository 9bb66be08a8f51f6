import type { Store } from 'redux';
import type { AppAction, AppActionData, AppActionType } from './AppAction';
import type { AppStoreState } from './AppStoreState';

/**
 * Access to the application store for the code that the store itself is made of: slices and
 * services import this file, and `AppState` binds the store when it is made.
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
  // The signature has paired type and data; the compiler cannot carry that over to the union.
  getStore().dispatch({ type, data } as AppAction);
}

/**
 * Starts what a reducer causes (a storage write, a socket) once the running dispatch is over:
 * until then the store refuses to be read.
 */
export function afterDispatch(effect: () => void): void {
  Promise.resolve().then(effect);
}
