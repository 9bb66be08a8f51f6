import type { DateFormatterType } from '@kestrelvane/ui_base';
import type { DevicePermission, PermissionStatus } from 'react-native';
import type { Reports } from './native/Analytics';

/**
 * The remote control of the simulated phone: what a user, the system or a server does to the app
 * from outside. Browser tests reach it as `kestrelvaneDevice` in the page.
 */
export interface KestrelvaneDevice {
  /** Presses the back key. Returns false if the app didn't handle it. */
  back(): boolean;
  toBackground(): void;
  toForeground(): void;
  takeScreenshot(): Promise<void>;
  /** Opens a link to the app, such as one with the product's web domain. */
  openLink(url: string): void;
  /** Taps a notification while the app runs. */
  tapPush(data: Record<string, string>): void;
  /** Taps a notification while the app is closed: the page loads again. */
  startFromPush(data: Record<string, string>): void;
  /** Simulates that a message or a new push token arrives while the app runs. */
  receivePush(data: Record<string, string>): void;
  changePushToken(token: string): void;
  /** Changes the order of dates, as the user can do in the phone's settings. */
  changeDateOrder(order: DateFormatterType): void;
  /** Sets what the user has decided about a permission, in the phone's settings or when asked. */
  setPermission(permission: DevicePermission, status: PermissionStatus): void;
  /** Simulates the scan of a QR code with this text. */
  simulateScan(text: string): void;
  /** Calls a method of the app, as the native part does: "getUserInfo", "getAccessToken" … */
  callApp(method: string): Promise<unknown>;
  /**
   * Waits until the app's writes are stored. Call it before the page closes, which would lose
   * unfinished writes.
   */
  writesDone(): Promise<void>;
  /** Signs in an account of the local services, and loads the page again. */
  startSession(account: string): Promise<void>;
  /** What the app has reported in this run, as analytics events or crash reports. */
  readonly reports: Reports;
  /** The native screens that the app has opened, and the vibrations that it has triggered. */
  readonly openedScreens: readonly string[];
  readonly impacts: readonly string[];
}

declare global {
  var kestrelvaneDevice: KestrelvaneDevice;
  interface Window {
    kestrelvaneDevice: KestrelvaneDevice;
  }
}
