import { Clipboard as Toolkit } from 'react-native-web';

/** react-native-web also copies on pages to which browsers refuse their clipboard API. */
export const Clipboard = { setString: (text: string) => Toolkit.setString(text) };
