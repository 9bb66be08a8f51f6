import { Clipboard as Toolkit } from 'react-native-web';

/** The toolkit's way also works on pages that browsers don't trust with their clipboard. */
export const Clipboard = { setString: (text: string) => Toolkit.setString(text) };
