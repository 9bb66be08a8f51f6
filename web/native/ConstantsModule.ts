import type { NativeConstants } from '../../src/device/nativeConstants';
import { minFontSize } from '../phone/minFontSize';
import { readDateOrder } from './dateFormat';
import { isSwitchedOn } from './KVMeModule';
import { readLanguage } from './readLanguage';
import { readSaved, save } from './savedValues';

/** The settings that a server can provide in its `/host-config.js`. */
interface HostSettings extends Partial<NativeConstants> {
  /** The address of the list of all markets. */
  marketList?: string;
  /**
   * The address of a page that replaces the operator's websites. The requested address is appended
   * to it.
   */
  websitePlaceholder?: string;
}

declare global {
  /** The settings from the page's server; undefined if it provides none. */
  var kestrelvaneHost: HostSettings | undefined;
}

/**
 * Returns the device id. Like the id of a phone, it stays the same: it is created at the first
 * start and saved.
 */
function readDeviceId(): string {
  const savedId = readSaved('device_id');
  if (savedId) return savedId;
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const newId = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  save('device_id', newId);
  return newId;
}

/**
 * Creates the native constants. The app reads them once, while its code loads: later changes take
 * effect at the next start.
 */
export function createConstantsModule(): NativeConstants {
  const system = new URLSearchParams(location.search).get('os') === 'ios' ? 'ios' : 'android';
  return {
    os: system,
    ...readLanguage(),
    mcc: '310',
    channel: 'web',
    versionName: '1.0.0',
    version: 10000,
    os_api: 30,
    os_version: '11',
    model: 'Browser',
    brand: 'Web',
    miui: '',
    device_id: readDeviceId(),
    device_user_id: '',
    pkg: 'com.kestrelvane.app',
    scheme: 'kestrelvane',
    trade_enable: true,
    can_check_update: false,
    canShowBindGADialogForTrade: false,
    installedApp: {},
    theme: isSwitchedOn('personalized_night_mode') ? 'dark' : 'light',
    reversed: isSwitchedOn('personalized_reverse_color'),
    date_format_type: readDateOrder(),
    useBetaApi: false,
    safeTop: 0,
    safeBottom: 0,
    minFontSize,
    ...globalThis.kestrelvaneHost,
  };
}
