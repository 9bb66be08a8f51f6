import { Agent } from 'node:http';
import { vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../../services/__fixtures__/servicesThread';

/**
 * Runs the project's own services on this machine. `startApp` connects a new app to them as often
 * as a test needs.
 */
export async function startServices() {
  const services = await startServicesThread();
  globalThis.kestrelvaneHost = services.settings;
  // Replaces jsdom's own WebSocket, which can't dispatch the events of this Node version.
  vi.stubGlobal('WebSocket', WebSocket);
  /**
   * Signs out of the last started app, so that its pending requests have no effect in a later test.
   */
  let close = () => {};

  return {
    ...services,

    async lastCode(): Promise<string> {
      const sent = await (await fetch(`${services.address}/local/codes`)).json();
      return sent.at(-1).code;
    },

    /** Closes the running app, and resets the services to their seed data. */
    async reset() {
      close();
      document.body.innerHTML = '';
      await services.local('reset');
    },

    /** Starts the app again, on a device that has saved these `settings` before. */
    async startApp(settings: Record<string, string> = {}) {
      close();
      vi.resetModules();
      const { default: axios } = await import('axios');
      axios.defaults.adapter = 'http';
      // Each start has its own HTTP client: on shared connections, their listeners would add up.
      axios.defaults.httpAgent = new Agent();
      (await import('../../../web/describeRequests')).describeRequests();
      const { Config } = await import('../../device/Config');
      for (const key of ['account_token', 'account_info_new']) {
        await Config.setString(key, settings[key] ?? '');
      }
      const { AppState } = await import('../../start/AppState');
      const { DataProviderConfigure } = await import('../../start/hostServices');
      const { AccountManager } = await import('../AccountManager');
      const { AccountSession } = await import('../AccountSession');
      const { sendVerifyCode } = await import('../sendVerifyCode');
      close = () => {
        AccountManager.shared.kvAccount.forgetTokens();
        AppState.store.dispatch({ type: 'type_account_sign_out', data: undefined });
      };
      AppState.init();
      DataProviderConfigure();
      const account = () => AppState.store.getState().accountInfo;
      await vi.waitUntil(() => account().isInitialized);

      return {
        axios,
        manager: AccountManager.shared,
        AccountSession,
        sendVerifyCode,
        dispatch: AppState.store.dispatch,
        account,
        /** The account tokens as the app has saved them; an empty text when there are none. */
        async storedTokens() {
          const text = await Config.getString('account_token');
          return text.includes('"token"') ? text : '';
        },
      };
    },

    async stop() {
      close();
      vi.unstubAllGlobals();
      await services.stop();
    },
  };
}

export type App = Awaited<ReturnType<Awaited<ReturnType<typeof startServices>>['startApp']>>;

/** Presses the button with this text as soon as a dialog shows it. */
export async function press(text: string): Promise<void> {
  const find = () =>
    [...document.querySelectorAll('button')].find((button) => button.textContent === text);
  (await vi.waitUntil(find)).click();
}

export const dialogs = () => document.querySelectorAll('[role=alertdialog]').length;
