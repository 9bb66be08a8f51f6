import { Platform } from 'react-native';

/** Whether animations of opacity and position run natively. Phones can do this, browsers can't. */
export const NATIVE_DRIVER = Platform.OS !== 'web';
