import { StatusBar as WebStatusBar } from 'react-native-web';

/**
 * The status bar of react-native-web with a height of 0, because browsers draw their bars outside
 * the page.
 */
export const StatusBar = Object.assign(WebStatusBar, {
  currentHeight: 0,
  pushStackEntry: <Entry>(entry: Entry) => entry,
  replaceStackEntry: <Entry>(_old: Entry, entry: Entry) => entry,
  popStackEntry() {},
});
