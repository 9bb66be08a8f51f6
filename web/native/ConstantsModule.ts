import type { NativeConstants } from '../../src/device/nativeConstants';
import { readDateOrder } from './dateFormat';
import { isSwitchedOn } from './KVMeModule';
import { readLanguage } from './readLanguage';
import { readSaved, save } from './savedValues';

/** What a server can say in its `/host-config.js`. */
interface HostSettings extends Partial<NativeConstants> {
  /** Address of the list of all markets. */
  marketList?: string;
  /** Where a page stands in for the operator's websites; their addresses are put behind it. */
  websitePlaceholder?: string;
}

declare global {
  /** Absent when the page's server says nothing. */
  var kestrelvaneHost: HostSettings | undefined;
}

/** Made once and kept, as a phone keeps its own. */
function readDeviceId(): string {
  const kept = readSaved('device_id');
  if (kept) return kept;
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const made = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  save('device_id', made);
  return made;
}

/** Read once, while the app's code loads: what changes later reaches the app at its next start. */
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
