/*
 * Puts text on the clipboard through the native Clipboard module.
 */
import { NativeModules } from 'react-native';

export const copyText = (text: string) => NativeModules.Clipboard.setString(text);
