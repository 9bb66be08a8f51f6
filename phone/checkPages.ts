import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import vm from 'node:vm';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { startServicesThread } from '../services/__fixtures__/servicesThread';
import { type Fault, formatFaults } from './faults';
import type { PhoneSettings } from './nativeSide';
import { startPhone } from './startPhone';

/** How long each page stays open, and how much time the app then has to close it. */
const OPEN_MS = 1000;
const CLOSE_MS = 300;

/** The parameters that navigators read from every page, to open a page inside it. */
const NAVIGATOR_PARAMS = ['state', 'screen', 'initial', 'params', 'path', 'pop', 'merge'];

type Phone = Awaited<ReturnType<typeof startPhone>>;

/** Calls `onUnknown` for each parameter that a page reads but `openedWith` doesn't list. */
const watchParams = (params: object, known: readonly string[], onUnknown: (name: string) => void) =>
  new Proxy(params, {
    get(_, name) {
      if (typeof name === 'string' && !known.includes(name)) onUnknown(name);
      return Reflect.get(params, name);
    },
  });

/**
 * Opens pages of the running app, and every tab in them. Returns the pages that haven't closed
 * themselves, and those that the user has no bot for.
 */
async function openPages(
  { app, pass }: Phone,
  pages: readonly string[],
  enter: (page: string) => void,
  onFault: (error: unknown) => void,
): Promise<{ stayed: string[]; withoutBot: string[] }> {
  const { navigationRef, StackActions, TabActions, tabsIn, loadBots, openedWith } = app;

  const openTabs = async (path: readonly string[]) => {
    const { tabs, key } = tabsIn(path);
    for (const tab of tabs) {
      enter([...path, tab].join(' > '));
      navigationRef.dispatch({ ...TabActions.jumpTo(tab), target: key });
      await pass(OPEN_MS);
      await openTabs([...path, tab]);
    }
  };

  let bots: readonly ExchangeOrder[] = [];
  loadBots().then((loaded) => {
    bots = loaded;
  }, onFault);
  await pass(OPEN_MS);

  const stayed: string[] = [];
  const withoutBot: string[] = [];
  const table = new Map<string, object | readonly object[] | null>(
    Object.entries(openedWith(bots)),
  );
  for (const page of pages) {
    const records = [table.get(page) ?? {}].flat();
    if (records.length === 0) withoutBot.push(page);
    const known = [...NAVIGATOR_PARAMS, ...records.flatMap(Object.keys)];
    for (const params of records) {
      enter(page);
      const watched = watchParams(params, known, (name) =>
        onFault(`It reads the parameter "${name}", which phone/openedWith.ts doesn't state.`),
      );
      navigationRef.navigate(page, watched);
      await pass(OPEN_MS);
      if (navigationRef.getRootState()?.routes.at(-1)?.name === page) stayed.push(page);
      await openTabs([page]);
      navigationRef.dispatch(StackActions.popToTop());
      await pass(CLOSE_MS);
    }
  }
  return { stayed, withoutBot };
}

/**
 * Taps a button again and again after a request has ended, with a thumb that wanders. Only the tap
 * after a pause may count: the others could buy something again.
 */
async function checkRepeatedTaps(
  { app, tap, pass }: Phone,
  onFault: (error: unknown) => void,
): Promise<void> {
  const { navigationRef, StackActions, shieldResult } = app;
  const tapAt = async (x: number, isMeant: boolean) => {
    await tap('Add new alert', x, 780);
    await pass(CLOSE_MS);
    const isOpen = navigationRef.getRootState()?.routes.at(-1)?.name === 'AddAlert';
    if (isOpen !== isMeant)
      onFault(isMeant ? 'It ignores a tap that is meant.' : 'It counts a tap that only goes on.');
    if (isOpen) navigationRef.dispatch(StackActions.pop());
    await pass(CLOSE_MS);
  };
  navigationRef.navigate('MyAlert');
  await pass(OPEN_MS);
  await tapAt(285, true);
  shieldResult();
  for (const x of [105, 285, 105]) await tapAt(x, false);
  await pass(OPEN_MS);
  await tapAt(195, true);
  navigationRef.dispatch(StackActions.popToTop());
  await pass(CLOSE_MS);
}

/** Sets two alerts as fast as people can who mean each tap: all taps must count. */
async function checkQuickTaps(
  { app, tap, pass, texts }: Phone,
  onFault: (error: unknown) => void,
): Promise<void> {
  const { navigationRef, StackActions } = app;
  const countPrices = () => [...texts].filter((text) => /^ [\d,.]+ USDT$/.test(text)).length;
  const before = countPrices();
  navigationRef.navigate('AddAlert');
  await pass(OPEN_MS);
  for (const price of ['10%', '5%']) {
    await tap(price, 334, 332);
    await pass(CLOSE_MS);
    await tap('Set Price Alert', 195, 393);
    await pass(2 * CLOSE_MS);
  }
  await pass(OPEN_MS);
  const count = countPrices() - before;
  if (count !== 2) onFault(`It sets ${count} of 2 alerts.`);
  navigationRef.dispatch(StackActions.popToTop());
  await pass(CLOSE_MS);
}

/** Matches the end of each module that Metro writes for a picture, and finds its number. */
const PICTURE_MODULE = /\.registerAsset\(\{[^}]*\}\);\s*\},(\d+),/g;

const tabBar = ['Watchlist', 'Trade', 'Account'];
/** The account that the check signs in: it has bots of every type. */
const owner = { account: 'more@kestrelvane.example' };

/**
 * Starts the bundle as a phone would, with the local services, and opens every page: first signed
 * out, then signed in. Returns the number of pages and a report of the faults.
 */
export async function checkPages(platform: PhoneSettings['platform'], file: string, root: string) {
  const code = readFileSync(file, 'utf8');
  const bundle = new vm.Script(code, { filename: file });
  const pictureModules = [...code.matchAll(PICTURE_MODULE)].map(([, id]) => Number(id));
  const { local, settings: constants, stop } = await startServicesThread();
  const faults: Fault[] = [];

  /** Starts the app once and opens the chosen pages, or by default all. */
  async function run(name: string, settings: PhoneSettings['settings'], chosen?: string[]) {
    let page = 'The start';
    const onFault = (error: unknown) => faults.push({ page: `${page} (${name})`, error });
    const enter = (opened: string) => {
      page = opened;
    };
    process.on('unhandledRejection', onFault);
    const phone = await startPhone(
      bundle,
      { platform, scriptURL: pathToFileURL(file).href, constants, settings },
      onFault,
    );
    const pages = phone.app.navigationRef.getRootState()?.routeNames ?? [];
    const opened = await openPages(phone, chosen ?? pages, enter, onFault);
    if (opened.stayed.includes('MyAlert')) {
      enter('A button');
      await checkRepeatedTaps(phone, onFault);
      await checkQuickTaps(phone, onFault);
    }
    const pictures = pictureModules.map((id) => fileURLToPath(phone.app.pictureAddress(id)));
    phone.end();
    process.off('unhandledRejection', onFault);
    return { pages, ...opened, texts: phone.texts, pictures };
  }

  const guest = await run('signed out', {});
  const user = await run('signed in', await local('session', owner));
  const missingTexts = tabBar.filter((text) => !guest.texts.has(text));
  missingTexts.push(...[...tabBar, 'Sign out'].filter((text) => !user.texts.has(text)));
  for (const text of missingTexts)
    faults.push({ page: 'All pages', error: `"${text}" isn't seen.` });

  if (user.pictures.length === 0) faults.push({ page: 'The bundle', error: 'It has no pictures.' });
  for (const picture of user.pictures.filter((path) => !existsSync(path)))
    faults.push({ page: 'The bundle', error: `It lacks the picture ${picture}` });

  // Opens the pages that have closed themselves again, for a user with an authenticator: some pages
  // are only for such users.
  const closedPages = user.pages.filter(
    (page) => ![...guest.stayed, ...user.stayed].includes(page),
  );
  await local('authenticator', owner);
  const withAuthenticator = await run(
    'with an authenticator',
    await local('session', owner),
    closedPages,
  );
  for (const page of closedPages) {
    if (withAuthenticator.stayed.includes(page)) continue;
    const error = user.withoutBot.includes(page)
      ? 'No bot of the demo user has this page: add one to services/seed/bots.ts.'
      : 'It closes itself at once.';
    faults.push({ page, error });
  }

  await stop();
  const report = faults.length > 0 ? formatFaults(faults, file, root) : '';
  return { pages: user.pages.length, report };
}
