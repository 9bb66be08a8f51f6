import { Clipboard as Toolkit } from 'react-native-web';

/**
 * Copies texts with react-native-web, which also works on pages where browsers refuse their
 * clipboard API.
 */
export const Clipboard = { setString: (text: string) => Toolkit.setString(text) };
