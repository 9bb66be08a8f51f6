import { StatusBar as WebStatusBar } from 'react-native-web';

/** The browser draws its own bars outside the page, so the app's is 0 high. */
export const StatusBar = Object.assign(WebStatusBar, {
  currentHeight: 0,
  pushStackEntry: <Entry>(entry: Entry) => entry,
  replaceStackEntry: <Entry>(_old: Entry, entry: Entry) => entry,
  popStackEntry() {},
});
