import type { BackHandlerStatic } from 'react-native';

type BackListener = Parameters<BackHandlerStatic['addEventListener']>[1];

const listeners: { handlePress: BackListener }[] = [];

/** Presses the phone's back key. The newest listener is asked first; true when one took it. */
export function pressBack(): boolean {
  const event = { type: 'hardwareBackPress', timeStamp: performance.now() };
  return [...listeners].reverse().some((listener) => listener.handlePress(event));
}

export const BackHandler: BackHandlerStatic = {
  /** A browser keeps its page: there is nothing to leave to. */
  exitApp() {},
  addEventListener(_name, handlePress) {
    const listener = { handlePress };
    listeners.push(listener);
    return {
      remove() {
        const index = listeners.indexOf(listener);
        if (index >= 0) listeners.splice(index, 1);
      },
    };
  },
};
