/*
 * Tests signing up, signing in and resetting a password in a real page against a local service.
 * Each test opens its own phone and goes through the screens with shared steps, while calls to
 * `kestrelvane.local` change the service behind the page's back: they expire codes and sessions,
 * set the country or make a request fail. The last test is a table of flows, screens and
 * interruptions; it leads a phone to a screen, breaks the flow off there and checks that it can
 * begin again.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { commonParameters } from '../services/__fixtures__/commonParameters';
import { createAccountSteps } from './accountSteps';
import { useKestrelvane } from './kestrelvane';
import { compose } from './touch';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';
const PASSWORD = 'kestrel-demo';
const NEW_PASSWORD = 'another-word';

const openPhone = async () => {
  const phone = await kestrelvane.open();
  return { ...phone, steps: createAccountSteps(kestrelvane, phone.page) };
};

type Steps = ReturnType<typeof createAccountSteps>;

/**
 * Ends right after the captcha. The caller handles what follows, which is a code to enter or the
 * message about a wrong password.
 */
async function signIn(steps: Steps, account: string, password: string) {
  await steps.openSignIn();
  await steps.typeAccount(account);
  await steps.field('Tap to input password').fill(password);
  await steps.next();
  await steps.solveCaptcha();
}

const waitForSignedIn = (page: Page, account: string) => page.getByText(account).waitFor();

/**
 * Lets the page request another verification code at once. Otherwise, it could do so only after a
 * minute.
 */
async function skipResendDelay(page: Page) {
  await kestrelvane.local('POST', 'expire', { use: 'code' });
  // The old function is kept in `now`, so that the new one doesn't call itself. Calls add up:
  // after the two sends to the phone number, the page's clock is two minutes ahead.
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() + 60_000;
  });
}

// `[undefined]` still stands for one send, but without a choice of method. The phone number sends
// twice, first by call and then by SMS.
it.each([
  { account: 'ada@kestrelvane.example', sendMethods: [undefined] },
  { account: '+886912345678', sendMethods: ['Call', 'SMS'] },
])(
  'signs up $account, then signs in on another phone after a wrong code',
  async ({ account, sendMethods }) => {
    const firstPhone = await openPhone();
    await firstPhone.steps.openSignUp();
    await firstPhone.steps.typeAccount(account);
    await firstPhone.steps.next();
    await firstPhone.steps.solveCaptcha();
    await firstPhone.steps.typeSentCode();
    await firstPhone.steps.setPassword(PASSWORD);
    await waitForSignedIn(firstPhone.page, account);
    // The account has to appear again after the restart, without another sign-in.
    await firstPhone.restart();
    await waitForSignedIn(firstPhone.page, account);

    const { page, steps } = await openPhone();
    await signIn(steps, account, PASSWORD);
    await steps.heading('2-Factor authentication').waitFor();
    for (const method of sendMethods) {
      await skipResendDelay(page);
      await steps.button('Send').tap();
      if (method) await steps.choose(method);
      await steps.button(/Resend/).waitFor();
    }
    await steps.typeCode('000000');
    await page.getByText('Wrong verification code').waitFor();
    // A wrong code must be cleared from the field, so that the next one can be typed at once.
    expect(await steps.field(/code/).inputValue()).toBe('');
    await steps.typeSentCode();
    await waitForSignedIn(page, account);
  },
);

it('chooses the country code of a pasted phone number', async () => {
  const { steps } = await openPhone();
  await steps.openSignIn();
  await steps.button('Email').tap();
  await steps.choose('With phone number');
  // The pattern can't match +886, as the plus must stand right before 86. This proves that the
  // code was +86 before the paste, and that the pasted text changed it.
  await steps.button(/\+86$/).waitFor();
  const field = steps.field('Input phone number here');
  await field.fill('+886 912-345-678');
  await steps.button(/\+886$/).waitFor();
  expect(await field.inputValue()).toBe('912345678');
});

it('signs in with a code from an authenticator app', async () => {
  const post = async (path: string, body: object) => {
    const answer = await fetch(`${kestrelvane.address()}/account/otp/${path}?${commonParameters}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ version: '2.0', ...body }),
    });
    expect(await answer.json()).toMatchObject({ code: 0 });
  };
  const fetchAuthenticatorCode = async (): Promise<string> => {
    const answer = await fetch(`${kestrelvane.address()}/local/otp?account=${DEMO}`);
    return (await answer.json()).code;
  };
  const session = await kestrelvane.local('POST', 'session', { account: DEMO });
  // The token is part of a JSON text inside the session, and JSON.stringify escapes the quotes of
  // that text: hence the backslashes in the pattern. The first `token` that is found counts.
  const [, access_token] = /"token\\":\\"(\w+)/.exec(JSON.stringify(session)) ?? [];
  await post('bind', { access_token, username: DEMO });
  // Binding alone isn't enough: a current code has to confirm it before the sign-in below can ask
  // for one.
  await post('confirm', { access_token, otp_code: await fetchAuthenticatorCode() });

  const { page, steps } = await openPhone();
  await signIn(steps, DEMO, PASSWORD);
  await page.getByRole('link', { name: 'Lost Google 2FA?' }).waitFor();
  // A Japanese keyboard enters full-width digits.
  await steps.field(/code/).tap();
  const toFullWidth = (digit: string) => '０１２３４５６７８９'.charAt(Number(digit));
  // Fetches the code again, because an authenticator's codes are valid only for a short time. Its
  // digits are then replaced one by one, such as 7 by ７.
  await compose(page, (await fetchAuthenticatorCode()).replace(/\d/g, toFullWidth));
  await waitForSignedIn(page, DEMO);
});

it('resets a password, and then accepts only the new one', async () => {
  const { page, steps, restart } = await openPhone();
  await steps.openReset();
  await steps.typeAccount(DEMO);
  await steps.next();
  await steps.typeSentCode();
  await steps.setPassword(NEW_PASSWORD);
  await page.getByText('Reset the password successfully').waitFor();
  await restart();

  await signIn(steps, DEMO, PASSWORD);
  await page.getByText('or password is wrong').waitFor();
  // The account is still in its field after the refusal, so only the password is replaced. The
  // captcha has to be solved again.
  await steps.field('Tap to input password').fill(NEW_PASSWORD);
  await steps.next();
  await steps.solveCaptcha();
  await steps.typeSentCode();
  await waitForSignedIn(page, DEMO);
});

it('refuses sign-ups from China and says why', async () => {
  const { page, steps } = await openPhone();
  await steps.openSignUp();
  await steps.typeAccount('ada@mail.cn');
  await steps.next();
  await page.getByText('provided by Chinese mail services').waitFor();
  await steps.button('Confirm').tap();
  await steps.button('Back').tap();

  // The first refusal depended on the mail address. This one depends on the country that the
  // service now sees, and comes before an account is typed.
  await kestrelvane.local('POST', 'country', { country_code: 'CN' });
  await steps.openSignIn();
  await page.getByText('Have no account?').tap();
  await page.getByText('Your IP is detected in China').waitFor();
  await steps.button('Confirm').tap();
  await page.getByText('Sign in / Sign up').waitFor();
});

type Flow = 'signIn' | 'signUp' | 'reset';

type Screen = 'captcha' | 'codes' | 'password';

/** Goes through a sign-in, sign-up or password reset until the given screen is open. */
async function openScreen(steps: Steps, flow: Flow, screen: Screen) {
  if (flow === 'signIn') {
    await steps.openSignIn();
    await steps.field('Tap to input password').fill(PASSWORD);
  } else if (flow === 'signUp') {
    await steps.openSignUp();
  } else {
    await steps.openReset();
  }
  // A sign-up needs an account that doesn't exist yet, the other two flows one that does.
  await steps.typeAccount(flow === 'signUp' ? 'ada@kestrelvane.example' : DEMO);
  await steps.next();
  // A reset has no captcha and goes straight to the codes, so `captcha` is a screen of the other
  // two flows only. In the same way, `password` fits only a sign-up or a reset, since a sign-in is
  // complete after its code.
  if (flow !== 'reset') await steps.button('I am a person').waitFor();
  if (screen === 'captcha') return;
  if (flow !== 'reset') await steps.solveCaptcha();
  await steps.heading('2-Factor authentication').waitFor();
  if (screen === 'codes') return;
  await steps.typeSentCode();
  await steps.heading('Set your password').waitFor();
}

const firstHeadings = { signIn: 'Sign in', signUp: 'Sign up', reset: 'Reset Password' };

type OpenPhone = Awaited<ReturnType<typeof openPhone>>;

/**
 * Each entry breaks off the flow on the screen that is open, and waits for the message if there is
 * one. The way back to the first screen is left for the test to check. `satisfies` keeps the names
 * as literal keys, so that the table below can contain only existing ones.
 */
const interruptions = {
  'closing the captcha': ({ steps }) => steps.button('Cancel').tap(),
  'the back key': async ({ device }) => {
    expect(await device((phone) => phone.back())).toBe(true);
  },
  'the back arrow': ({ steps }) => steps.button('Back').tap(),
  'a lost network': async ({ page, steps }) => {
    await page.context().setOffline(true);
    await steps.completeStep();
    await page.getByText('Network error').waitFor();
    // Only after the message has appeared: the step must fail while the network is off, but the
    // rest of the test needs it again.
    await page.context().setOffline(false);
  },
  'an expired operation': async ({ page, steps }) => {
    await kestrelvane.local('POST', 'expire', { use: 'session' });
    await steps.completeStep();
    await page.getByText('stayed in this page for too long').waitFor();
  },
  'a user record that fails to load': async ({ page, steps }) => {
    const message = 'no record today';
    // Set just before the step, so that the requests on the way to this screen aren't affected.
    // The invented text shows that the page passes on the service's own message.
    await kestrelvane.local('POST', 'faults', { path: 'user_info', kind: 'refuse', message });
    await steps.completeStep();
    await page.getByText(message).waitFor();
  },
} satisfies Record<string, (phone: OpenPhone) => Promise<void>>;

it.each<[Flow, Screen, keyof typeof interruptions]>([
  ['signIn', 'captcha', 'closing the captcha'],
  ['signIn', 'captcha', 'the back key'],
  ['signIn', 'codes', 'the back arrow'],
  ['signIn', 'codes', 'a lost network'],
  ['signIn', 'codes', 'an expired operation'],
  ['signIn', 'codes', 'a user record that fails to load'],
  ['signUp', 'captcha', 'closing the captcha'],
  ['signUp', 'codes', 'the back key'],
  ['signUp', 'password', 'the back arrow'],
  ['signUp', 'password', 'a lost network'],
  ['reset', 'codes', 'the back key'],
  ['reset', 'password', 'the back key'],
  ['reset', 'password', 'an expired operation'],
])('%s can start again after it was interrupted at the %s by %s', async (flow, screen, cause) => {
  const phone = await openPhone();
  const { page, steps } = phone;
  await openScreen(steps, flow, screen);
  await interruptions[cause](phone);

  await steps.heading(firstHeadings[flow]).waitFor();
  // `count` doesn't wait, so this has to follow the wait for the heading. A progress bar that is
  // still there would mean that the broken-off step goes on.
  expect(await page.getByRole('progressbar').count()).toBe(0);
  // Nothing is typed again: the first screen must still hold the account, and for a sign-in the
  // password, too.
  await steps.next();
  const nextScreen =
    flow === 'reset' ? steps.heading('2-Factor authentication') : steps.button('I am a person');
  await nextScreen.waitFor();

  // After the restart nobody may be signed in, not even where only the user record failed to load.
  await phone.restart();
  await page.getByText('Sign in / Sign up').waitFor();
});
