import type { Page } from 'playwright-core';
import type { Kestrelvane } from './kestrelvane';

/** What a user does on the account screens, from the tabs on. */
export function createAccountSteps(kestrelvane: Kestrelvane, page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const field = (name: string | RegExp) => page.getByRole('textbox', { name });
  const heading = (name: string) => page.getByRole('heading', { name, exact: true });

  /** A sheet is hit where it comes to rest, not where it was on its way. */
  async function choose(name: string) {
    const row = page.getByRole('radio', { name });
    let top: number | undefined;
    for (let last = -1; top === undefined || top !== last; ) {
      last = top ?? -1;
      await page.waitForTimeout(150);
      top = (await row.boundingBox())?.y;
    }
    await row.tap();
  }

  return {
    button,
    field,
    heading,
    choose,

    async openSignIn() {
      await page.getByRole('tab', { name: 'Account' }).tap();
      await page.getByText('Sign in / Sign up').tap();
      await heading('Sign in').waitFor();
    },

    async openSignUp() {
      await this.openSignIn();
      await page.getByText('Have no account?').tap();
      await heading('Sign up').waitFor();
    },

    async openReset() {
      await this.openSignIn();
      await page.getByText('Forgot password?').tap();
      await heading('Reset Password').waitFor();
    },

    /** Types an e-mail address, or a phone number of Taiwan. */
    async typeAccount(account: string) {
      const [, number] = /^\+886(\d+)$/.exec(account) ?? [];
      if (!number) return field('Input email address here').fill(account);
      await button('Email').tap();
      await choose('With phone number');
      // On the sign-up screen the prefix is fixed.
      if (await button(/\+86/).isVisible()) {
        await button(/\+86/).tap();
        await choose('+886');
      }
      await field('Input phone number here').fill(number);
    },

    next: () => button('Next step').tap(),
    solveCaptcha: () => button('I am a person').tap(),

    async typeCode(code: string) {
      await heading('2-Factor authentication').waitFor();
      await field(/code/).fill(code);
    },

    /** Types the newest code that the services have sent; the page opens after they have. */
    async typeSentCode() {
      await heading('2-Factor authentication').waitFor();
      const answer = await fetch(`${kestrelvane.address()}/local/codes`);
      const sent: { code: string }[] = await answer.json();
      await this.typeCode(sent.at(-1)?.code ?? '');
    },

    /** Gives the page on top what it asks for. */
    async goOn() {
      if (await heading('Set your password').isVisible()) await this.setPassword('kestrel-demo');
      else await this.typeSentCode();
    },

    async setPassword(password: string) {
      await heading('Set your password').waitFor();
      await field('Tap to input password').fill(password);
      await field('Click here to confirm the password').fill(password);
      await this.next();
    },
  };
}
