import type { DevicePermission, PermissionStatus } from 'react-native';
import type { Reports } from './native/Analytics';
import type { DateOrder } from './native/dateFormat';

/**
 * The remote control of the simulated phone: what a user, the system or a server does to the app
 * from outside. Browser tests reach it as `kestrelvaneDevice` in the page.
 */
export interface KestrelvaneDevice {
  /** Presses the back key. False when nothing in the app took it. */
  back(): boolean;
  toBackground(): void;
  toForeground(): void;
  takeScreenshot(): Promise<void>;
  /** Opens an app link, such as one of the product's web domain. */
  openLink(url: string): void;
  /** Taps a notification while the app runs. */
  tapPush(data: Record<string, string>): void;
  /** Taps a notification while the app is closed: the page loads anew. */
  startFromPush(data: Record<string, string>): void;
  /** A message, or a new push token, that arrives while the app runs. */
  receivePush(data: Record<string, string>): void;
  changePushToken(token: string): void;
  /** The user changes the order of dates in the phone's settings. */
  changeDateOrder(order: DateOrder): void;
  /** What the user has decided about a permission, in the phone's settings or when asked. */
  setPermission(permission: DevicePermission, status: PermissionStatus): void;
  /** Holds a QR code with this text before the camera. */
  simulateScan(text: string): void;
  /** Asks the app as its native part does: "getUserInfo", "getAccessToken" … */
  callApp(method: string): Promise<unknown>;
  /** Until what the app has begun to write is kept: a page that closes drops unfinished writes. */
  writesDone(): Promise<void>;
  /** Signs in an account of the local services and loads the page anew. */
  startSession(account: string): Promise<void>;
  /** What the app has reported in this run. */
  readonly reports: Reports;
  /** Native screens that the app asked for, and impacts that the user has felt. */
  readonly openedScreens: readonly string[];
  readonly impacts: readonly string[];
}

declare global {
  var kestrelvaneDevice: KestrelvaneDevice;
  interface Window {
    kestrelvaneDevice: KestrelvaneDevice;
  }
}
