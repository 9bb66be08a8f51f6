import { readFileSync } from 'node:fs';
import vm from 'node:vm';
import type { NavigationState, PartialState } from '@react-navigation/native';
import { startServicesThread } from '../services/thread';
import { type Fault, tellFaults } from './faults';
import type { PhoneSettings } from './nativeSide';
import { startPhone } from './startPhone';

/** How long each page stays open, and how long the app has to close it. */
const OPEN_MS = 1000;
const CLOSE_MS = 300;

/** What navigators read of any page's parameters, on the way to a page inside it. */
const OF_NAVIGATORS = ['state', 'screen', 'initial', 'params', 'path', 'pop', 'merge'];

type Navigator = NavigationState | PartialState<NavigationState> | undefined;
type Phone = Awaited<ReturnType<typeof startPhone>>;

/** Tells of each parameter that a page reads and no record of the table's names. */
const watchParams = (params: object, known: readonly string[], onUnknown: (name: string) => void) =>
  new Proxy(params, {
    get(_, name) {
      if (typeof name === 'string' && !known.includes(name)) onUnknown(name);
      return Reflect.get(params, name);
    },
  });

/** Opens every page that the app has registered, and every tab on the way. Gives their number. */
async function openPages(
  { app, pass }: Phone,
  enter: (page: string) => void,
  onFault: (error: unknown) => void,
): Promise<number> {
  const { navigationRef, openedWith, StackActions, TabActions } = app;

  const registered = navigationRef.getRootState()?.routeNames ?? [];

  /** The navigator inside a page, unless the page has closed itself. */
  const navigatorIn = (path: readonly string[]) => {
    let state: Navigator = navigationRef.getRootState();
    for (const page of path) {
      const front: { name: string; state?: Navigator } | undefined =
        state?.routes[state.index ?? 0];
      state = front?.name === page ? front.state : undefined;
    }
    return state;
  };

  const openTabs = async (path: readonly string[]) => {
    const { type, key, routeNames = [] } = navigatorIn(path) ?? {};
    if (type !== 'tab') return;
    for (const tab of routeNames) {
      enter([...path, tab].join(' > '));
      navigationRef.dispatch({ ...TabActions.jumpTo(tab), target: key });
      await pass(OPEN_MS);
      await openTabs([...path, tab]);
    }
  };

  const table = new Map<string, object | readonly object[] | null>(Object.entries(openedWith));
  for (const page of registered) {
    const records = [table.get(page) ?? {}].flat();
    const known = [...OF_NAVIGATORS, ...records.flatMap(Object.keys)];
    for (const params of records) {
      enter(page);
      const watched = watchParams(params, known, (name) =>
        onFault(`It reads the parameter "${name}", which phone/openedWith.ts doesn't state.`),
      );
      navigationRef.navigate(page, watched);
      await pass(OPEN_MS);
      await openTabs([page]);
      navigationRef.dispatch(StackActions.popToTop());
      await pass(CLOSE_MS);
    }
  }
  return registered.length;
}

const tabBar = ['Watchlist', 'Trade', 'Account'];

/**
 * Starts the bundle as a phone would, beside the local services, and opens every page: once signed
 * out, once signed in. Gives their number and a report of the faults.
 */
export async function checkPages(platform: PhoneSettings['platform'], file: string, root: string) {
  const bundle = new vm.Script(readFileSync(file, 'utf8'), { filename: file });
  const services = await startServicesThread();
  const { settings: constants } = services;
  const session = await services.local('session', { account: 'demo@kestrelvane.example' });
  const runs = [
    { name: 'signed out', settings: {}, shows: tabBar },
    { name: 'signed in', settings: session, shows: [...tabBar, 'Demo'] },
  ];

  const faults: Fault[] = [];
  let pages = 0;
  for (const { name, settings, shows } of runs) {
    let page = 'The start';
    const onFault = (error: unknown) => faults.push({ page: `${page} (${name})`, error });
    const enter = (opened: string) => {
      page = opened;
    };
    process.on('unhandledRejection', onFault);
    const phone = await startPhone(bundle, { platform, constants, settings }, onFault);
    pages = await openPages(phone, enter, onFault);
    enter('All pages');
    for (const text of shows) {
      if (!phone.texts.has(text)) onFault(`"${text}" was nowhere to be seen.`);
    }
    phone.end();
    process.off('unhandledRejection', onFault);
  }
  await services.stop();
  return { pages, report: faults.length > 0 ? tellFaults(faults, file, root) : '' };
}
