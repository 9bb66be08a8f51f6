import type { Page } from 'playwright-core';
import type { Kestrelvane } from './kestrelvane';

/**
 * Ends all sign-ins, as after a month without the app. The refresh tokens expire first: with one,
 * the app could renew its access token in between.
 */
export async function expireSignIns(local: Kestrelvane['local']): Promise<void> {
  for (const use of ['refresh', 'access']) await local('POST', 'expire', { use });
}

/** Steps for signing in, signing up and resetting a password. Each flow starts at the main tabs. */
export function createAccountSteps(kestrelvane: Kestrelvane, page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const field = (name: string | RegExp) => page.getByRole('textbox', { name });
  const heading = (name: string) => page.getByRole('heading', { name, exact: true });

  /** Chooses an option in a sheet once the sheet has stopped moving. */
  async function choose(name: string) {
    const option = page.getByRole('radio', { name });
    let top: number | undefined;
    let isMoving = true;
    while (isMoving) {
      const lastTop = top;
      await page.waitForTimeout(150);
      top = (await option.boundingBox())?.y;
      isMoving = top === undefined || top !== lastTop;
    }
    await option.tap();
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

    /** Enters an e-mail address, or a phone number of Taiwan (+886). */
    async typeAccount(account: string) {
      const [, number] = /^\+886(\d+)$/.exec(account) ?? [];
      if (!number) return field('Input email address here').fill(account);
      await button('Email').tap();
      await choose('With phone number');
      // Change the country code from +86 to +886. On the sign-up screen it is always +886, so there
      // is no button for it.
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

    /**
     * Enters the newest verification code that the service has sent. Waits first for the page that
     * asks for it, since the page opens only after the code was sent.
     */
    async typeSentCode() {
      await heading('2-Factor authentication').waitFor();
      const response = await fetch(`${kestrelvane.address()}/local/codes`);
      const sentCodes: { code: string }[] = await response.json();
      await this.typeCode(sentCodes.at(-1)?.code ?? '');
    },

    /** Completes the open page: sets a new password, or enters the verification code. */
    async completeStep() {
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
