import type { Store } from 'redux';
import type { AppAction, AppActionData, AppActionType } from './AppAction';
import type { AppStoreState } from './AppState';

/**
 * The road to the one application store for code that the store itself is made of: slices and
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

/** Actions without data are sent by their type alone. */
type DataArgument<T extends AppActionType> = undefined extends AppActionData[T]
  ? [data?: AppActionData[T]]
  : [data: AppActionData[T]];

export function dispatch<T extends AppActionType>(type: T, ...[data]: DataArgument<T>): void {
  getStore().dispatch({ type, data } as AppAction);
}

/**
 * Starts what a reducer causes (a storage write, a socket) once the running dispatch is over:
 * until then the store refuses to be read.
 */
export function afterDispatch(effect: () => void): void {
  Promise.resolve().then(effect);
}
