import type { Linking as PhoneLinking } from 'react-native';
import { DeviceEventEmitter } from 'react-native-web';
import { reachableAddress } from '../native/reachableAddress';

/** What a browser can open by itself; it can't tell whether an app answers to other schemes. */
const OPENABLE = ['http:', 'https:', 'mailto:', 'tel:', 'sms:'];
/** These would run or show foreign content in the app's own name. */
const REFUSED = ['javascript:', 'data:', 'vbscript:', 'blob:'];

const schemeOf = (url: string) => (URL.canParse(url) ? new URL(url).protocol : '');

/** The toolkit's own one says yes to everything, and opens half an address as a page of ours. */
export const Linking: Omit<typeof PhoneLinking, 'addListener' | 'emit'> = {
  addEventListener: (type, handler) => DeviceEventEmitter.addListener(type, handler),
  removeAllListeners: (type) => DeviceEventEmitter.removeAllListeners(type),
  listenerCount: (type) => DeviceEventEmitter.listenerCount(type),
  getInitialURL: async () => null,
  canOpenURL: async (url) => OPENABLE.includes(schemeOf(url)),
  async openURL(url) {
    const scheme = schemeOf(url);
    if (!scheme || REFUSED.includes(scheme)) throw new Error(`Can't open "${url}"`);
    window.open(reachableAddress(url), '_blank', 'noopener');
  },
  openSettings: async () => {},
  sendIntent: async () => {},
};
