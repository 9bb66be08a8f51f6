import { Platform } from 'react-native';

/** Phones animate opacity and position natively; browsers can't. */
export const NATIVE_DRIVER = Platform.OS !== 'web';
