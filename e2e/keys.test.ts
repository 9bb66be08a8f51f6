/*
 * Takes exchange keys through import, renaming, replacement and deletion, and checks that the list
 * stays true when answers are lost or refused. `openPhone` joins an opened phone with the steps
 * for accounts, and tests use `kestrelvane.local` to add keys, cause faults or expire sign-ins.
 * Where secrets matter, a test plants known texts in the form and asks the search from
 * `watchForLeaks` in which places they turn up. That search is set up before anything is typed.
 */
import { expect, test } from 'vitest';
import { createAccountSteps, expireSignIns } from './accountSteps';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';
import { tapTwice } from './touch';
import { watchForLeaks } from './watchForLeaks';

const kestrelvane = useKestrelvane();

const openPhone = async (options?: PhoneOptions) => {
  const phone = await kestrelvane.open(options);
  // The account steps are spread last, so a step would replace a member of the phone with the same
  // name.
  return { ...phone, ...createAccountSteps(kestrelvane, phone.page) };
};

/**
 * Unusual texts, so that finding one of them means that it came from the form.
 */
const KEY = 'planted-key';
const SECRET = 'planted-secret';
const PHRASE = 'planted phrase';

test.each([
  { exchange: 'Kucoin', hasPhrase: true },
  { exchange: 'OKEx', hasPhrase: true },
  { exchange: 'Binance', hasPhrase: false },
])('a new user can import a $exchange key and afford a bot', async ({ exchange, hasPhrase }) => {
  const phone = await openPhone();
  const { page, button, field } = phone;
  // Created before the sign-up, so that the watch covers the whole visit and not just the import.
  const findLeaks = watchForLeaks(phone);
  await phone.openSignUp();
  await phone.typeAccount('newcomer@kestrelvane.example');
  await phone.next();
  await phone.solveCaptcha();
  await phone.typeSentCode();
  await phone.setPassword('kestrel-demo');
  await page.getByText('newcomer@kestrelvane.example').first().waitFor();

  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button('Create bot').tap();
  await button(new RegExp(exchange)).tap();
  await field('API Key').fill(KEY);
  await field('Secret Key').fill(SECRET);
  if (hasPhrase) await field('Passphrase').fill(PHRASE);
  // While the form is open, the secret is in the page and must be nowhere else. This also shows
  // that the search sees what is typed into fields.
  expect(await findLeaks(SECRET)).toEqual(['page']);
  await button('Import').tap();
  await page.getByText('Imported successfully').waitFor();

  // Switches to another pair, which the label of the button to create a bot then confirms.
  await button('BTC/USDT').first().tap();
  await button(/^ETH/).first().tap();
  await button('Create bot (ETH/USDT)').tap();
  await button(/Grid Trading Bot/).tap();
  // Accepts "1000 USDT" as well as "= 1,000.0 USDT", since the grouping and the decimal are
  // optional.
  await page
    .getByText(/^(= )?1,?000(\.0)? USDT/)
    .first()
    .waitFor();
  // Check that the search for secrets works: it must find the exchange's name, which is no secret,
  // in all these places.
  const leaks = await findLeaks(exchange.toLowerCase());
  expect(leaks).toEqual(['storage', 'page', 'analytics', 'requests']);
  // The form is gone by now, so even the page must be free of these texts.
  for (const text of [KEY, SECRET, PHRASE]) expect(await findLeaks(text)).toEqual([]);
});

test('shows an error for a rejected key and stores it nowhere', async () => {
  const account = 'more@kestrelvane.example';
  const phone = await openPhone({ account });
  const { page, button, field } = phone;
  const findLeaks = watchForLeaks(phone);
  const fetchOrders = () => kestrelvane.local('GET', `orders?account=${account}`);
  const countKeys = async () => ((await fetchOrders()) as { keys: unknown[] }).keys.length;
  // The account may have keys already, so the test compares with this number.
  const before = await countKeys();

  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button('API Key Manager').tap();
  await button('Import API').tap();
  await button(/OKEx/).tap();
  // The API key is left out on purpose, to get the form's own error before the one about a refused
  // key.
  await field('Secret Key').fill(SECRET);
  await button('Import').tap();
  await page.getByText('API Key cannot be empty').waitFor();
  // A key as it may be pasted, with a space and a line break around it. The search for leaks below
  // uses the text without them.
  await field('API Key').fill(' refused-key\n');
  await field('Passphrase').fill(PHRASE);
  await button('Import').tap();
  await page.getByText('invalid API Key').waitFor();
  await button('OK').tap();
  // The form keeps its values after an error, so the user has to correct only what was wrong.
  expect(await field('Secret Key').inputValue()).toBe(SECRET);
  expect(await countKeys()).toBe(before);

  await button('Back').last().tap();
  // While the form is still in the document, it holds the secret, and the search would report the
  // page.
  await field('Secret Key').waitFor({ state: 'detached' });
  for (const text of ['refused-key', SECRET, PHRASE]) expect(await findLeaks(text)).toEqual([]);
});

test('lists a key although the answers to its import were lost, and imports it only once', async () => {
  const { page, button, field } = await openPhone({ account: 'demo@kestrelvane.example' });
  // Rows are recognized by the label of their balance, so buttons without one aren't counted.
  const rows = button(/(Spot|Futures): /);
  const openForm = async () => {
    await button('Import API').tap();
    await button(/^Kucoin/).tap();
    for (const name of ['API Key', 'Secret Key', 'Passphrase']) await field(name).fill(KEY);
  };
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button('API Key Manager').tap();
  await expect.poll(() => rows.count()).toBe(2);
  await openForm();
  await kestrelvane.local('POST', 'faults', { path: '/key/save$', kind: 'lost', times: 2 });
  // Listens before the tap. Afterwards, the request might have gone out already and the wait would
  // run into its timeout.
  const upload = page.waitForRequest(/key\/save/);
  await button('Import').tap();
  // From here on the import is under way, so the next fault concerns the loading of the list.
  await upload;
  // The list can't be loaded at first either.
  await kestrelvane.local('POST', 'faults', { path: '/key/get_all$', kind: 'cut', times: 2 });
  await page.getByText('Network error. Please try again later.').waitFor();
  await button('OK').tap();
  await button('Back').last().tap();
  await button('Back').last().tap();
  // The app was told of a network error, but the key was stored and has to appear once the list
  // loads.
  await button(/^Kucoin2/).waitFor();

  await openForm();
  await button('Import').tap();
  await page.getByText('Imported successfully').waitFor();
  // Two keys at the start and one import make three. A fourth row would mean that the repeated
  // import had stored the same key twice.
  await expect.poll(() => rows.count()).toBe(3);
});

test('renames, replaces and deletes keys in a list of ten', async () => {
  const account = 'more@kestrelvane.example';
  const addKey = (key: { exchange: string; refused?: boolean }) =>
    kestrelvane.local('POST', 'keys', { account, ...key });
  // The keys are added one after another, so that their order doesn't depend on which request is
  // faster.
  for (const exchange of ['kucoin', 'kucoin', 'okex', 'okex', 'bybit', 'bybit'])
    await addKey({ exchange });
  await addKey({ exchange: 'binance' });
  await addKey({ exchange: 'indodax', refused: true });
  // Opens a separate phone on each call. The test uses two with the same account, to see what one
  // shows after the other has changed the keys.
  const openList = async () => {
    const phone = await openPhone({ account });
    await phone.page.getByRole('tab', { name: 'Trade' }).tap();
    await phone.button('API Key Manager').tap();
    const rows = phone.button(/(Spot|Futures): /);
    const choose = async (name: RegExp, action: string) => {
      await phone.button(name).tap();
      await phone.page.getByRole('button', { name: action, exact: true }).tap();
    };
    return { ...phone, rows, choose };
  };
  const first = await openList();
  const { page, button, field, rows, choose } = first;
  // Eight keys were added above, and the account has two of its own.
  await expect.poll(() => rows.count()).toBe(10);
  // The refused key shows a dash in place of its balance. After its replacement below, no row has
  // one.
  await expect.poll(() => button(/(Spot|Futures): -/).count()).toBe(1);

  await choose(/^Kucoin2/, 'Rename');
  await field('Please input Alias').fill(' Second home ');
  await button('Confirm').tap();
  await button(/^Second home/).waitFor();

  await choose(/^Indodax/, 'Update API');
  await field('API Key').fill(KEY);
  await field('Secret Key').fill(SECRET);
  await button('Update').tap();
  await page.getByText('Delete the old API Key of Indodax').waitFor();
  await button('Delete').tap();
  await page.getByText('Imported successfully').waitFor();
  await button('API Key Manager').tap();
  await expect.poll(() => button(/(Spot|Futures): -/).count()).toBe(0);
  // The new key has taken the place of the old one: ten rows, not eleven or nine.
  await expect.poll(() => rows.count()).toBe(10);

  const second = await openList();
  // If the deletion itself fails, all ten keys stay. If only the loading of the list fails
  // afterwards, the key is gone, and the list must show nine without the help of the service.
  for (const [path, message, remainingKeys] of [
    ['/key/delete$', 'Delete failed', 10],
    ['/key/get_all$', 'Deleted successfully', 9],
  ] as const) {
    // No `times` is given, so the fault is cleared by hand at the end of the round, before the
    // next one needs a working service.
    await kestrelvane.local('POST', 'faults', { path, kind: 'error' });
    await second.choose(/^OKEx2/, 'Delete API');
    await second.button('Delete').tap();
    await second.page.getByText(message).waitFor();
    await expect.poll(() => second.rows.count()).toBe(remainingKeys);
    await kestrelvane.local('DELETE', 'faults');
  }

  // With both answers lost, the app can't find out whether the key still exists.
  for (const path of ['/key/delete$', '/key/get_all$'])
    await kestrelvane.local('POST', 'faults', { path, kind: 'lost' });
  await second.choose(/^Bybit2/, 'Delete API');
  await second.button('Delete').tap();
  await second.page.getByText('The API Key may be deleted').waitFor();
  // As long as the result is unknown, the row stays: nine, as before.
  expect(await second.rows.count()).toBe(9);
  await kestrelvane.local('DELETE', 'faults');
  // With the faults gone, the list corrects itself without another tap.
  await expect.poll(() => second.rows.count()).toBe(8);

  // The first phone still shows its old list, because the keys were deleted on the other one. The
  // restart makes it load the list again.
  expect(await rows.count()).toBe(10);
  await first.restart();
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button('API Key Manager').tap();
  await expect.poll(() => rows.count()).toBe(8);
});

test('reports an expired session even on a double tap', async () => {
  const { page, button } = await openPhone({
    account: 'more@kestrelvane.example',
    size: { width: 360, height: 640 },
  });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button('API Key Manager').tap();
  await button(/^Bots/).tap();
  await button('Delete API').tap();
  await button('Delete').waitFor();
  // The sign-ins expire only now, when the question is already open, so that the deletion is what
  // runs into it.
  await expireSignIns(kestrelvane.local);
  await kestrelvane.local('POST', 'expire', { use: 'trading' });
  // The second tap must not close the message that the first one brings up.
  await tapTwice(button('Delete'));
  await page.getByText('Your sign-in token has expired').waitFor();
});
