import { Clipboard as Toolkit } from 'react-native-web';

/**
 * Copies by react-native-web, which also works on pages to which browsers refuse their clipboard
 * API.
 */
export const Clipboard = { setString: (text: string) => Toolkit.setString(text) };
