/*
 * Walks through the account and settings screens: two-factor sign-in, username, avatar,
 * notifications, appearance and expired sessions. `openPhone` starts the app for the demo account
 * and returns short helpers that find, tap and wait by visible text, so that the tests read like
 * the steps of a user. Codes come from the local service, which stands in for the authenticator
 * app and the mailbox. Tests that need a failure add a fault just before the step that it should
 * hit, and many restart the app to tell saved state from state that merely looked right.
 */
import { expect, it } from 'vitest';
import { expireSignIns } from './accountSteps';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';

/** Reads data from the local services' test interface. */
const fetchLocal = async (path: string) =>
  (await fetch(`${kestrelvane.address()}/local/${path}`)).json();

async function openPhone(options: PhoneOptions = {}) {
  // The options come last, so that a caller can replace the account too.
  const phone = await kestrelvane.open({ account: DEMO, ...options });
  const { page } = phone;
  // Playwright refuses to act on a locator with several matches. `button`, `tap` and `see`
  // therefore take the last one in the page, while `field` and `toggle` need a name that fits a
  // single control.
  const button = (name: string) => page.getByRole('button', { name }).last();
  const field = (name: string | RegExp) => page.getByRole('textbox', { name });
  return {
    ...phone,
    button,
    field,
    toggle: (name: string) => page.getByRole('switch', { name }),
    tap: (text: string) => page.getByText(text, { exact: true }).last().tap(),
    see: (text: string) => page.getByText(text).last().waitFor(),
    // The pattern covers the labels of the different code fields, so one helper serves binding,
    // unbinding and the reset.
    typeCode: (code: string) => field(/code from|verification code/).fill(code),
    /**
     * Opens the account tab, and then taps these rows one after another. Each of them opens another
     * screen.
     */
    async go(...rows: string[]) {
      // Taps wait until their target can be used, so the rows need no pauses in between. "Account"
      // may appear twice in a path: as this tab, and as the first row.
      await page.getByRole('tab', { name: 'Account' }).tap();
      for (const row of rows) await button(row).tap();
    },
    /** Reads the current code of the user's authenticator app. */
    fetchAuthenticatorCode: async (): Promise<string> =>
      (await fetchLocal(`otp?account=${DEMO}`)).code,
    /** Reads the newest code that was sent to the user by e-mail. */
    fetchSentCode: async (): Promise<string> => (await fetchLocal('codes')).at(-1).code,
  };
}

type OpenPhone = Awaited<ReturnType<typeof openPhone>>;

/**
 * Leaves the phone on the screen that says "Safe!", where the steps for a lost authenticator
 * begin. The key must be on the screen before the code is read, because the code is derived from
 * it.
 */
async function bindAuthenticator({ go, tap, see, typeCode, fetchAuthenticatorCode }: OpenPhone) {
  await go('Account', 'Google Authenticator');
  await tap('Enable now');
  await see('Key:');
  await typeCode(await fetchAuthenticatorCode());
  await see('Safe!');
}

it('binds an authenticator app and unbinds it again', async () => {
  const phone = await openPhone();
  const { page, go, tap, see, typeCode, fetchAuthenticatorCode } = phone;
  // Without this permission, the page couldn't read back the copied key.
  await page.context().grantPermissions(['clipboard-read']);
  await go('Account', 'Google Authenticator');
  await see('In danger!');
  await tap('Enable now');
  await phone.button('Copy Key:').tap();
  const key = await page.evaluate(() => navigator.clipboard.readText());
  // The key must be Base32, which uses the letters A to Z and the digits 2 to 7. With 5 bits per
  // character, 32 characters hold 160 bits.
  expect(key).toMatch(/^[A-Z2-7]{32}$/);
  await see(key);

  // A long press offers to paste the code only if it reaches the text field behind the cells.
  await phone.field(/verification code/).tap({ trial: true, position: { x: 10, y: 10 } });
  // A wrong code must leave the field usable: the next code is filled in without reopening the
  // screen.
  await typeCode('000000');
  await see('Wrong verification code');
  await typeCode(await fetchAuthenticatorCode());
  await see('Safe!');

  await tap('I have current 2FA');
  await typeCode('000000');
  await see('Wrong verification code');
  await typeCode(await fetchAuthenticatorCode());
  // Success closes the screen and leads back to the tabs. Opening it again shows the state after
  // the change.
  await page.getByRole('tab', { name: 'Account' }).waitFor();
  await go('Account', 'Google Authenticator');
  await see('In danger!');
});

it('requests the removal of a lost authenticator', async () => {
  const phone = await openPhone();
  const { page, tap, see, field, typeCode } = phone;
  await bindAuthenticator(phone);
  await tap("I've lost my 2FA");
  // A wrong password isn't noticed here, but only when the form is submitted. The newest code is
  // read after the second step has opened, since an earlier read could return the code of the
  // previous attempt.
  const enterPassword = async (password: string) => {
    await field('Tap to input password').fill(password);
    await tap('Next step');
    await see('When did you sign up?');
    await typeCode(await phone.fetchSentCode());
  };
  await enterPassword('another-word');
  await field('example: Binance').fill('KuCoin');
  await tap('Submit');
  await see('password is wrong');

  // Send the form again. It must still contain the answers of the first attempt.
  await enterPassword('kestrel-demo');
  // Start to wait before the tap, or the request could be over before anyone listens.
  const request = page.waitForRequest(/request_reset_otp/);
  await tap('Submit');
  const { client_M, questions } = (await request).postDataJSON();
  // `questions` is a JSON string within the JSON body, so it has to be parsed a second time.
  // Questions without an answer are sent too, with an empty text.
  expect(client_M).toMatch(/^\w{64}$/);
  expect(JSON.parse(questions)).toEqual([
    { question: 'account', answer: DEMO },
    { question: 'registrationtime', answer: '' },
    { question: 'nickname', answer: '' },
    { question: 'exchange', answer: 'KuCoin' },
  ]);
  await see('Submitted');
  // The form only requests the removal. Until that is granted, the authenticator stays bound.
  await see('Safe!');
});

it('changes the username, and keeps the dialog open when a name is taken', async () => {
  const { page, go, tap, see, field, restart, button } = await openPhone();
  await go('Account');
  await see('1,250.00KVB ≈ 65.0000USD');
  // The text field keeps the focus also after a double click.
  await button('Username').dblclick();
  const name = field('Please input username');
  await name.waitFor();
  // The keys go to the focused element, so this fails if the double click has moved the focus
  // away. The field starts with the current name: "Demo" becomes "Demo2", and "Demo23" after the
  // tap.
  await page.keyboard.type('2');
  await name.tap();
  await page.keyboard.type('3');
  expect(await name.inputValue()).toBe('Demo23');
  await name.fill('Nadia');
  await tap('Confirm');
  await see('This username has been occupied.');
  // Filling the same field again works only if the refused name has left the dialog open.
  await name.fill('  Ada ');
  await tap('Confirm');
  await see('Modified successfully.');
  await button('Username Ada').waitFor();
  await restart();
  await see('Ada');
});

/** Draws a photo with more pixels and bytes than an avatar may have. Returns it as Base64. */
const drawPhoto = (page: OpenPhone['page']) =>
  page.evaluate(() => {
    // The picture consists of 200 × 150 squares of 6 pixels in changing colours, which keeps the
    // PNG from shrinking the way a plain area would. Without a drawing context the loop doesn't
    // run, and the picture stays blank. The part of the data URL before the comma only names the
    // format, so it is cut off.
    const canvas = Object.assign(document.createElement('canvas'), { width: 1200, height: 900 });
    const context = canvas.getContext('2d');
    for (let x = 0; context && x < 1200; x += 6) {
      for (let y = 0; y < 900; y += 6) {
        context.fillStyle = `hsl(${(x * y) % 360} 80% 50%)`;
        context.fillRect(x, y, 6, 6);
      }
    }
    return canvas.toDataURL().split(',')[1] ?? '';
  });

it('uploads a cropped photo as the avatar', async () => {
  const { page, go, tap, see, restart } = await openPhone();
  const readAvatar = () => page.locator('img[src*="/avatars/"]').last().getAttribute('src');
  await go('Account');
  await see('Avatar');
  const before = await readAvatar();
  const buffer = Buffer.from(await drawPhoto(page), 'base64');
  // The chooser opens in response to the tap, so the wait for it has to start first.
  const chooser = page.waitForEvent('filechooser');
  await tap('Avatar');
  await (await chooser).setFiles({ name: 'photo.png', mimeType: 'image/png', buffer });
  await tap('OK');
  await see('Uploaded successfully.');

  const address = await readAvatar();
  // A new address shows that the avatar has changed. The file behind it must be far smaller than
  // the photo, and the same address must return after a restart.
  expect(address).not.toBe(before);
  const picture = await (await fetch(address ?? '')).arrayBuffer();
  expect(picture.byteLength).toBeLessThan(50_000);
  await restart();
  expect(await readAvatar()).toBe(address);
});

it('says that the browser cannot read a photo, and lets the user choose another one', async () => {
  const { page, go, tap, see } = await openPhone();
  await go('Account');
  await see('Avatar');
  const chooser = page.waitForEvent('filechooser');
  await tap('Avatar');
  // The content is just eight characters, so no browser can decode it as a picture, whatever
  // formats it supports.
  const photo = { name: 'photo.heic', mimeType: 'image/heic', buffer: Buffer.from('ftypheic') };
  await (await chooser).setFiles(photo);
  await see('This picture can’t be opened.');
  // A second chooser shows that the failed photo doesn't leave the row blocked.
  const nextChooser = page.waitForEvent('filechooser');
  await tap('Avatar');
  await nextChooser;
});

it.each([
  ['android', 'write_external_storage', 'storage'],
  ['ios', 'photo_library', 'album'],
] as const)(
  'on %s, explains that the avatar needs the permission %s',
  async (os, permission, name) => {
    const { page, device, go, tap, see, button } = await openPhone({ os });
    // Block both permissions. Each system needs only one of them, and the app must ignore the
    // other.
    await device((phone) => {
      phone.setPermission('write_external_storage', 'blocked');
      phone.setPermission('photo_library', 'blocked');
    });
    await go('Account');
    await see('Avatar');
    await tap('Avatar');
    await see(`${name} permission in settings`);
    await button('Cancel').tap();
    // Let the dialog disappear before the permission changes, so that the next tap reaches the
    // row.
    await page.getByText('Permission is not enabled').waitFor({ state: 'detached' });

    // Access to selected photos is enough on iOS. The permission of the other system stays
    // blocked, so the chooser opens only if the app ignores that one.
    await device(
      permission === 'photo_library'
        ? (phone) => phone.setPermission('photo_library', 'limited')
        : (phone) => phone.setPermission('write_external_storage', 'granted'),
    );
    const chooser = page.waitForEvent('filechooser');
    await tap('Avatar');
    await chooser;
  },
);

it('saves notification settings, and reverts a switch if saving fails', async () => {
  const { go, toggle, see, restart } = await openPhone();
  await go('Settings', 'Notification Settings');
  await toggle('Bot Alert').tap();
  await see('Modified successfully.');
  // The fault comes after the first switch has been saved, so it affects only the second one.
  await kestrelvane.local('POST', 'faults', {
    path: 'notification_setting/set',
    kind: 'refuse',
    value: -1,
  });
  await toggle('Picks Coin Alert').tap();
  await see('Network error');

  await restart();
  await go('Settings', 'Notification Settings');
  await toggle('Bot Alert').waitFor();
  // Both switches were on at first. The saved change must survive the restart, and the refused one
  // must not.
  expect(await toggle('Bot Alert').isChecked()).toBe(false);
  expect(await toggle('Picks Coin Alert').isChecked()).toBe(true);
});

it('keeps dark mode and reversed colours after a restart', async () => {
  const { page, go, toggle, restart } = await openPhone();
  const readBackground = () =>
    page.evaluate(() => getComputedStyle(document.documentElement).background);
  const light = await readBackground();
  await go('Settings');
  await toggle('Dark mode').tap();
  await toggle('Reverse Green/Red').tap();
  expect(await readBackground()).not.toBe(light);

  await restart();
  // This is read right after the restart without polling, so the dark background must not arrive
  // late.
  expect(await readBackground()).not.toBe(light);
  await go('Settings');
  for (const name of ['Dark mode', 'Reverse Green/Red']) {
    expect(await toggle(name).isChecked()).toBe(true);
  }
});

it('stays signed out after a restart', async () => {
  const { go, tap, see, restart } = await openPhone();
  await go('Account');
  await tap('Sign out');
  await see('Sign in / Sign up');
  await restart();
  await see('Sign in / Sign up');
});

/**
 * Leads to the screens that the next test leaves again. `satisfies` checks the functions and types
 * their parameters, yet keeps the exact names as keys, so that the table below can't mention an
 * unknown screen.
 */
const screens = {
  'the second step of a reset': async (phone) => {
    await bindAuthenticator(phone);
    await phone.tap("I've lost my 2FA");
    await phone.field('Tap to input password').fill('kestrel-demo');
    await phone.tap('Next step');
    await phone.see('When did you sign up?');
  },
  'a new authenticator': async ({ go, tap, see }) => {
    await go('Account', 'Google Authenticator');
    await tap('Enable now');
    await see('Key:');
  },
  'the new name': async ({ page, go, field }) => {
    await go('Account', 'Username');
    await field('Please input username').waitFor();
    // Wait until the dialog has faded in: a user wouldn't press the back key earlier.
    await page.waitForTimeout(500);
  },
} satisfies Record<string, (phone: OpenPhone) => Promise<void>>;

// The last column names the button that must be visible after going back, and that opens the same
// screen once more.
it.each<[keyof typeof screens, 'key' | 'arrow', string]>([
  ['the second step of a reset', 'key', 'Next step'],
  ['the second step of a reset', 'arrow', 'Next step'],
  ['a new authenticator', 'key', 'Enable now'],
  ['the new name', 'key', 'Username'],
])('leaves %s by the back %s, and can open it again', async (screen, back, next) => {
  const phone = await openPhone();
  const { page, device, button } = phone;
  await screens[screen](phone);
  if (back === 'arrow') await button('Back').tap();
  else expect(await device((each) => each.back())).toBe(true);

  await button(next).waitFor();
  // A request that was under way when the user left must not leave its loading indicator behind.
  expect(await page.getByRole('progressbar').count()).toBe(0);
  // For the reset, the password isn't typed again: the first step must have kept it, or this tap
  // wouldn't reach the questions.
  await button(next).tap();
  await page
    .getByText(/When did you sign up|Key:|Change username/)
    .last()
    .waitFor();
});

it('shows an error and goes back when a new authenticator key fails to load', async () => {
  const { page, go, tap, see } = await openPhone();
  await go('Account', 'Google Authenticator');
  await see('In danger!');
  // Set the fault only now, when the current state has loaded and the request for a key comes
  // next.
  await kestrelvane.local('POST', 'faults', { path: 'otp/bind', kind: 'cut' });
  await tap('Enable now');
  await see('Network error');
  await page.getByText('Enable now').waitFor();
});

it('shows whether the authenticator is on, even if the response to a change is lost', async () => {
  const { restart, go, tap, see, typeCode, fetchAuthenticatorCode } = await openPhone();
  // The first two queries for the state fail and later ones succeed. The restart below makes the
  // app run into these failures while it loads.
  const failingQuery = { path: 'otp/query', kind: 'refuse', value: -1, times: 2 };
  await kestrelvane.local('POST', 'faults', failingQuery);
  // With a lost response the service has made the change, but the app can't know. It reports a
  // failure, and must then ask for the state instead of assuming the old one: "Failed to bind" is
  // followed by "Safe!".
  await kestrelvane.local('POST', 'faults', { path: 'otp/(confirm|unbind)', kind: 'lost' });
  await restart();
  await go('Account', 'Google Authenticator');
  await tap('Enable now');
  await see('Key:');
  await typeCode(await fetchAuthenticatorCode());
  await see('Failed to bind. Network error');
  await see('Safe!');
  await tap('I have current 2FA');
  await typeCode(await fetchAuthenticatorCode());
  await see('Failed to unbind. Network error');
  await see('In danger!');
});

// Each row has a name, the steps that are possible while the session is valid, and the action that
// sends the first request after it has expired. Opening the authenticator needs no preparation,
// since that tap already sends a request.
it.each<[string, (phone: OpenPhone) => Promise<void>, (phone: OpenPhone) => Promise<void>]>([
  ['opens the authenticator', async () => {}, ({ button }) => button('Google Authenticator').tap()],
  [
    'saves a new name',
    async ({ button, field }) => {
      await button('Username').tap();
      await field('Please input username').fill('Ada');
    },
    ({ tap }) => tap('Confirm'),
  ],
  [
    'deletes an API key',
    async ({ button }) => {
      for (const name of ['API Key Manager', 'Savings', 'Delete API']) await button(name).tap();
    },
    ({ button }) => button('Delete').tap(),
  ],
])(
  'reports an expired session once when the user %s, and signs out',
  async (_, prepare, sendRequest) => {
    const phone = await openPhone();
    const { page, go, see, button } = phone;
    await go('Account');
    // Wait for the balance, so that its request isn't still running when the session expires.
    await see('KVB ≈');
    // Prepare the dialog for the new name before the session expires: from then on, any request
    // signs the user out.
    await prepare(phone);
    await expireSignIns(kestrelvane.local);
    await sendRequest(phone);
    await see('Your sign-in token has expired');
    // Cancelling the message must not keep the user signed in.
    await button('Cancel').tap();
    await see('Sign in / Sign up');
    // A second message would show up here if several failed requests had each reported the expired
    // session.
    expect(await page.getByRole('alertdialog').count()).toBe(0);
    expect(await page.getByRole('progressbar').count()).toBe(0);
  },
);
