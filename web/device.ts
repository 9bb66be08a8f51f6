import { createAsyncStorage } from '@react-native-async-storage/async-storage';
import type { KestrelvaneDevice } from './KestrelvaneDevice';
import { reports } from './native/Analytics';
import { ConfigModule } from './native/ConfigModule';
import { changeDateOrder } from './native/dateFormat';
import { sendNativeEvent } from './native/events';
import { impacts } from './native/Haptics';
import { openedScreens } from './native/KVMeModule';
import { callApp } from './native/methodCalls';
import { permissions } from './native/Permissions';
import { receivePush, startFromPush, tapPush } from './native/PushService';
import { simulateScan } from './native/scannedCodes';
import { moveApp } from './phone/AppState';
import { pressBack } from './phone/BackHandler';

/** What the app has saved in its settings when a user is signed in. */
interface SeededSession {
  account_token: string;
  account_info_new: string;
}

export const device: KestrelvaneDevice = {
  back: pressBack,
  toBackground: () => moveApp('background'),
  toForeground: () => moveApp('foreground'),
  async takeScreenshot() {
    const { toPng } = await import('html-to-image');
    // Ignores images that can't be loaded, so that the screenshot doesn't fail because of them.
    const uri = await toPng(document.body, { onImageErrorHandler: () => {} });
    sendNativeEvent('kestrelvane_screen_shot', { uri });
  },
  openLink: (url) => sendNativeEvent('kestrelvane_open_url', { url }),
  tapPush,
  startFromPush,
  receivePush,
  changePushToken: (token) => sendNativeEvent('push_token', token),
  changeDateOrder,
  setPermission: (permission, status) => permissions.set(permission, status),
  simulateScan,
  callApp,
  async writesDone() {
    // Waits for one read from each store. A store handles its requests in order, so the read ends
    // after all earlier writes.
    const readStores = () =>
      Promise.all([
        ConfigModule.getString('account_token', ''),
        ConfigModule.getString('', ''),
        createAsyncStorage('kestrelvane').getItem(''),
      ]);
    await readStores();
    // Waits again for the account, which the app reads before each write.
    await readStores();
  },
  async startSession(account) {
    const answer = await fetch('/local/session', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ account }),
    });
    if (!answer.ok) throw new Error(`No session for ${account}: ${await answer.text()}`);
    const session: SeededSession = await answer.json();
    await ConfigModule.setString('account_token', session.account_token);
    await ConfigModule.setString('account_info_new', session.account_info_new);
    location.reload();
  },
  reports,
  openedScreens,
  impacts,
};
