/*
 * These tests start the whole app on a simulated device and use it as a user would, through tabs,
 * routes and native calls. Most of them first write the last open tabs to the storage, show the
 * app, and then check the selected tab, the root navigation state or what was stored. The storage
 * has to be filled before the app is shown, because the app chooses its first tabs while it
 * starts.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { firstValueFrom, NEVER } from 'rxjs';
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { impacts } from '../../web/native/Haptics';
import { callApp } from '../../web/native/methodCalls';
import { simulateScan } from '../../web/native/scannedCodes';
import { LocalStorage } from '../device/LocalStorage';
import { navigationRef } from '../navigation/navigationRef';
import { TYPE_ACCOUNT_SIGN_OUT } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { showApp } from './__fixtures__/openPage';
import { MethodChannel } from './MethodChannel';

// Loads the code of the Trade tab in advance: on a busy machine that takes longer than a test
// waits.
beforeAll(() => import('./TradePage'));
// Without this, the mocked storage read or canvas of one test would stay in force for the next
// ones.
afterEach(() => vi.restoreAllMocks());

/**
 * Reads the saved tab of a navigator, under the same key that start() writes.
 */
const stored = (parentRoute: string) =>
  firstValueFrom(LocalStorage.get(`initial_page_${parentRoute}`));
const go = (route: string, params?: object) => act(() => navigationRef.navigate(route, params));
/**
 * Also serves as an assertion: getByRole throws unless a tab of this name exists and is selected.
 */
const openTab = (name: string) => screen.getByRole('tab', { name, selected: true });

/**
 * Takes the saved tab for each parent route: { Main: 'Account' } is stored under
 * "initial_page_Main".
 */
const start = async (startPages: Record<string, string> = {}) => {
  for (const [parentRoute, page] of Object.entries(startPages)) {
    LocalStorage.set(`initial_page_${parentRoute}`, page);
  }
  await showApp();
};

it.each([
  ['Account', 'Account'],
  ['a tab of an earlier version', 'Watchlist'],
])('opens on the last tab: %s gives %s', async (lastTab, tab) => {
  // "Account" is still a tab and opens. The other saved name belongs to no tab, so the app falls
  // back to Watchlist.
  await start({ Main: lastTab });
  openTab(tab);
});

it('opens the default tabs if the storage does not answer, and keeps the saved ones', async () => {
  const read = vi.spyOn(LocalStorage, 'get').mockReturnValue(NEVER);
  // Only setInterval is faked, which RxJS uses for its timers. Promises and setTimeout stay real,
  // so that the rest of the start can go on.
  vi.useFakeTimers({ toFake: ['setInterval'] });
  // Not awaited yet, because the clock has to move on while the app is still waiting for the
  // storage.
  const started = start({ Main: 'Account', Trade: 'Manual' });
  act(() => vi.advanceTimersByTime(3000));
  vi.useRealTimers();
  await started;
  openTab('Watchlist');
  // From here on stored() needs the real storage; with the mock, its promise would never settle.
  read.mockRestore();
  expect(await stored('Main')).toBe('Account');

  // Reading works again by now, yet Trade opens on its default, Bot, and the saved "Manual" is not
  // overwritten by it.
  fireEvent.click(screen.getByRole('tab', { name: 'Trade' }));
  await waitFor(() => openTab('Bot'));
  expect(await stored('Trade')).toBe('Manual');
});

it('saves the tabs that the user chooses, but no screens on top of them', async () => {
  await start({ Main: 'Watchlist', Trade: 'Bot' });
  // Empties the shared array in place, so that only the impacts of the clicks below are counted.
  impacts.length = 0;

  fireEvent.click(screen.getByRole('tab', { name: 'Trade' }));
  fireEvent.click(await screen.findByRole('tab', { name: 'Manual' }));
  await waitFor(() => openTab('Manual'));
  expect(await stored('Main')).toBe('Trade');
  expect(await stored('Trade')).toBe('Manual');
  expect(impacts).toEqual(['impactLight']);

  // Opening Account from code, not by a click on its tab, leaves "Trade" stored and adds no
  // impact.
  go('Settings');
  go('Main', { screen: 'Account' });
  expect(await stored('Main')).toBe('Trade');
  expect(impacts).toHaveLength(1);
});

it('opens screens by their route names, and ignores unknown routes', async () => {
  await start();
  go('gridProDetail');
  screen.getByRole('heading', { name: 'Bot details' });
  // Route names are case-sensitive: this one is unknown, so the page opened before it stays.
  go('GridProDetail');
  expect(navigationRef.getCurrentRoute()?.name).toBe('gridProDetail');
});

it.each([
  ['ImportKey', { exchange: 'binance' }, 'Binance'],
  ['UpdateKey', { keyInfo: { exchange: 'binance' } }, 'Update Binance API Key'],
  ['UpdateKey', {}, undefined],
])('titles %s opened with %j "%s"', async (route, params, title) => {
  await start();
  go(route, params);
  // Without key info the page shows no heading at all: queryByRole gives null, and the title is
  // undefined.
  expect(screen.queryByRole('heading')?.textContent).toBe(title);
});

it('returns to the open tabs rather than open them again', async () => {
  await start();
  go('Settings');
  go('About');
  // Before this call the root stack holds Main, Settings and About. Afterwards only Main is left,
  // and the nested params have selected Rank inside Trade.
  go('Main', { screen: 'Trade', params: { screen: 'Rank' } });
  expect(navigationRef.getRootState()?.routes).toHaveLength(1);
  await waitFor(() => openTab('Rank'));
});

it('returns from the list of keys to the tabs when the user is signed out', async () => {
  await start();
  go('ChooseExchange', { from: 'Bot' });
  act(() => dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined));
  await waitFor(() => expect(navigationRef.getRootState()?.routes).toHaveLength(1));
});

it('gives the native part the text of the QR code that it has asked for', async () => {
  // Without a canvas, the scanner's camera stays off.
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null);
  await start();
  MethodChannel.init();
  const answers: unknown[] = [];
  // The void keeps act() synchronous. The promise settles only after a scan, so waiting for it
  // here would block the test.
  act(() => void callApp('scanQrCode').then((answer) => answers.push(answer)));
  // The scan is repeated until an answer comes, since the scanner may not be listening at the
  // first try. A promise settles once, so further scans can't add a second answer.
  await waitFor(() => {
    act(() => simulateScan('https://kestrelvane.example/code'));
    expect(answers).toEqual(['https://kestrelvane.example/code']);
  });
  expect(navigationRef.getCurrentRoute()?.name).not.toBe('QRScanner');
});
