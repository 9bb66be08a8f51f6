import type { NativeConstants } from '../../src/device/nativeConstants';
import { readDateOrder } from './dateFormat';
import { isSwitchedOn } from './KVMeModule';
import { readLanguage } from './readLanguage';
import { readSaved, save } from './savedValues';

/** The settings that a server can provide in its `/host-config.js`. */
interface HostSettings extends Partial<NativeConstants> {
  /** Address of the list of all markets. */
  marketList?: string;
  /** A page that replaces the operator's websites; the requested address is appended. */
  websitePlaceholder?: string;
}

declare global {
  /** Undefined if the page's server provides no settings. */
  var kestrelvaneHost: HostSettings | undefined;
}

/** Created at the first start and saved, like the id of a phone. */
function readDeviceId(): string {
  const savedId = readSaved('device_id');
  if (savedId) return savedId;
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const newId = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  save('device_id', newId);
  return newId;
}

/** Read once, while the app's code loads: later changes take effect at the next start. */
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
    ...globalThis.kestrelvaneHost,
  };
}
