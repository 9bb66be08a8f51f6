import { StatusBar as WebStatusBar } from 'react-native-web';

/** The height is 0, because browsers draw their bars outside the page. */
export const StatusBar = Object.assign(WebStatusBar, {
  currentHeight: 0,
  pushStackEntry: <Entry>(entry: Entry) => entry,
  replaceStackEntry: <Entry>(_old: Entry, entry: Entry) => entry,
  popStackEntry() {},
});
