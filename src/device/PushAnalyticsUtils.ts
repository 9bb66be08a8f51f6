import {
  getTradeDependencyInstance,
  isRecord,
  LogLevel,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { NativeModules } from 'react-native';
import { defer, firstValueFrom, retry, type Subscription, tap } from 'rxjs';
import { nextForeground } from './appForeground';
import { Constants } from './Constants';
import { getHostConfig } from './HostConfigManager';
import { LocalStorage } from './LocalStorage';
import { onNativeEvent } from './nativeEvents';
import { LocalStorageKey } from './storageKeys';

const { Analytics, CrashReports, PushService } = NativeModules;

const DAY_MS = 86_400_000;

function logPush(level: LogLevel, message: string): void {
  getTradeDependencyInstance().log(level, 'push', message);
}

const logFailure =
  (action: string) =>
  (failure: unknown): undefined => {
    logPush(LogLevel.LEVEL_ERROR, `${action} error ${JSON.stringify(failure)}`);
  };

/**
 * Sets user properties in analytics and crash reports. Failures are ignored, because reports must
 * never disturb the app.
 */
function setAttributes(attributes: Record<string, string>): void {
  Analytics.setUserProperties(attributes).catch(() => {});
  CrashReports.setAttributes(attributes).catch(() => {});
}

async function readAppAge(): Promise<number> {
  const now = Date.now();
  const install = await firstValueFrom(
    LocalStorage.getObject(LocalStorageKey.KEY_APP_FIRST_INSTALL_INFO),
  );
  const since =
    isRecord(install) && typeof install.timestamp === 'number' ? install.timestamp : now;
  return Math.floor((now - since) / DAY_MS);
}

function pushPlatform(): 'android' | 'ios_cn' | 'ios_foreign' {
  if (Constants.isAndroid) return 'android';
  return Constants.locale.startsWith('zh') ? 'ios_cn' : 'ios_foreign';
}

interface PushUser {
  userId?: string;
  nickname?: string;
  accounts?: { account: string }[];
}

/**
 * Registers the device for push messages, and adds user and device properties to analytics and
 * crash reports.
 */
export class PushAnalyticsUtils {
  static readonly shared = new PushAnalyticsUtils();

  private token?: string;
  private accountInfo?: PushUser;
  private apiCount = -1;
  private registration?: Subscription;

  async init(): Promise<void> {
    if (Constants.isIos) {
      await PushService.registerDeviceForRemoteMessages().catch(
        logFailure('registerDeviceRemoteMessages'),
      );
    }
    const appAge = await readAppAge();
    Analytics.setUserId(Constants.deviceId).catch(() => {});
    CrashReports.setUserId(Constants.deviceId).catch(() => {});
    setAttributes({
      commit_id: Constants.commitId,
      mcc: Constants.mcc,
      debug: String(Constants.debug),
      locale: Constants.locale,
      channel: Constants.channel,
      app_age: String(appAge),
      // Reads the number of API keys only now, not when `init` begins: `updateApiCount` may have
      // changed it while iOS was still registering the device.
      api_count: String(this.apiCount),
    });
    onNativeEvent('push_token', (token) => this.syncDeviceInfo(token));
    for (const event of ['push_message', 'push_background_message'] as const) {
      onNativeEvent(event, () => logPush(LogLevel.LEVEL_INFO, event));
    }
  }

  /** Registers the device again when another user has signed in, or the last one has signed out. */
  async updateAccountInfo(account: PushUser): Promise<void> {
    if (this.accountInfo && this.accountInfo.userId === account.userId) return;
    this.accountInfo = account;
    const token = await PushService.getToken().catch(logFailure('getToken'));
    // Stops if another user has signed in while the token was being read.
    if (this.accountInfo !== account) return;
    // If the token can't be read, uses the last one: the device must not stay registered for the
    // former user.
    this.syncDeviceInfo(token ?? this.token);
    if (account.userId) {
      setAttributes({
        user_account_id: account.userId,
        // Empty names are sent, too: otherwise the previous user's name would stay.
        user_name: account.nickname ?? '',
        user_account: account.accounts?.[0]?.account ?? '',
      });
    }
  }

  updateApiCount(count: number): void {
    this.apiCount = count;
    setAttributes({ api_count: String(count) });
  }

  syncDeviceInfo(token: string | undefined): void {
    if (!token) return;
    this.token = token;
    const device = {
      platform: pushPlatform(),
      token,
      device_id: Constants.deviceId,
      lang: Constants.locale.split('-')[0],
      region: Constants.appCountry,
      package_name: Constants.pkg,
      client_version: Constants.version,
      push_version: 2,
    };
    const url = `${getHostConfig().pushHost}/account_device/sync_device_info/`;
    // Registers the device for the user who is signed in at the time of each attempt.
    const register = () =>
      ObservableUtils.post(url, device, null, Boolean(this.accountInfo?.userId));
    this.registration?.unsubscribe();
    // Retries until it succeeds: an unregistered device gets no notifications, for example of
    // alerts, and after a sign-out it would go on getting those of the former user.
    this.registration = defer(() =>
      requestWithRetry(register, { name: 'syncDeviceInfo', maxRetryCount: 10 }),
    )
      .pipe(tap({ error: logFailure('syncDeviceInfo') }), retry({ delay: () => nextForeground }))
      .subscribe();
  }

  getToken(): string | undefined {
    return this.token;
  }

  async checkApplicationPushPermission(): Promise<void> {
    logPush(LogLevel.LEVEL_INFO, await PushService.requestPermission());
  }
}
