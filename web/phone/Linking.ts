import type { Linking as PhoneLinking } from 'react-native';
import { parseAddress } from '../native/parseAddress';
import { reachableAddress } from '../native/reachableAddress';

/**
 * Schemes that a browser can open by itself. For other schemes, it can't tell whether an app is
 * installed.
 */
const OPENABLE = ['http:', 'https:', 'mailto:', 'tel:', 'sms:'];
/** Schemes that are never opened: they would run or show foreign content as part of this app. */
const REFUSED = ['javascript:', 'data:', 'vbscript:', 'blob:'];

const schemeOf = (url: string) => parseAddress(url)?.protocol ?? '';

/**
 * Replaces the version of react-native-web, which says that it can open every address, and opens
 * incomplete ones as pages of this app.
 */
export const Linking: Pick<typeof PhoneLinking, 'canOpenURL' | 'openURL' | 'openSettings'> = {
  canOpenURL: async (url) => OPENABLE.includes(schemeOf(url)),
  async openURL(url) {
    const scheme = schemeOf(url);
    if (!scheme || REFUSED.includes(scheme)) throw new Error(`Can't open "${url}"`);
    window.open(reachableAddress(url), '_blank', 'noopener');
  },
  openSettings: async () => {},
};
