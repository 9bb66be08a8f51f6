import { shieldResult } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, type ExchangeOrder } from '@kestrelvane/trade_lib';
import {
  type NavigationState,
  type PartialState,
  StackActions,
  TabActions,
} from '@react-navigation/native';
import { Image } from 'react-native';
import { catchError, concatMap, distinct, EMPTY, expand, firstValueFrom, of, toArray } from 'rxjs';
import { loadDataProviders } from '../src/markets/loadDataProviders';
import { appLangInfo } from '../src/messages/AppLangReducer';
import i18n from '../src/messages/I18nWrapper';
import { navigationRef } from '../src/navigation/navigationRef';
import { openedWith } from './openedWith';

/** Loads one bot of each type that the signed-in user has; none for a guest. */
async function loadBots(): Promise<ExchangeOrder[]> {
  const { api } = (await loadDataProviders()).getFakeProvider(ExchangeID.BINANCE);
  const bots = api.queryAllBotOrdersV4({}).pipe(
    expand(({ nextPageToken: pageToken }) =>
      pageToken ? api.queryAllBotOrdersV4({ pageToken }) : EMPTY,
    ),
    concatMap(({ orders }) => orders),
    distinct(({ orderType }) => orderType),
    toArray(),
    catchError(() => of([])),
  );
  return firstValueFrom(bots);
}

type Navigator = NavigationState | PartialState<NavigationState> | undefined;

/**
 * Returns the tabs inside an open page, and the key of their navigator. A page without tabs, or one
 * that has closed itself, has none. The path of a page in a tab begins with the pages around it.
 */
function tabsIn(path: readonly string[]): { tabs: readonly string[]; key?: string | undefined } {
  let navigator: Navigator = navigationRef.getRootState();
  for (const page of path) {
    const front: { name: string; state?: Navigator } | undefined =
      navigator?.routes[navigator.index ?? 0];
    navigator = front?.name === page ? front.state : undefined;
  }
  if (navigator?.type !== 'tab') return { tabs: [] };
  return { tabs: navigator.routeNames ?? [], key: navigator.key };
}

/** Loads one of the bundle's modules. */
declare const __r: (moduleId: number) => number;

const pictureAddress = (moduleId: number) => Image.resolveAssetSource(__r(moduleId)).uri;

/** The functions and data of the app with which the check of all pages opens them from outside. */
const remoteControl = {
  strings: i18n.strings,
  messages: appLangInfo.messages,
  navigationRef,
  StackActions,
  TabActions,
  tabsIn,
  loadBots,
  pictureAddress,
  openedWith,
  shieldResult,
};
export type RemoteControl = typeof remoteControl;

Object.assign(globalThis, { kestrelvaneApp: remoteControl });
