import { Platform } from 'react-native';

/** Phones move opacity and place without the script's help; browsers can't. */
export const NATIVE_DRIVER = Platform.OS !== 'web';
