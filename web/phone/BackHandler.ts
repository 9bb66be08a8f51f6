import type { BackHandlerStatic } from 'react-native';

type BackListener = Parameters<BackHandlerStatic['addEventListener']>[1];

const listeners: { handlePress: BackListener }[] = [];

/**
 * Simulates a press of the phone's back key. The newest listener runs first. Returns true if a
 * listener has handled the press.
 */
export function pressBack(): boolean {
  const event = { type: 'hardwareBackPress', timeStamp: performance.now() };
  return [...listeners].reverse().some((listener) => listener.handlePress(event));
}

export const BackHandler: BackHandlerStatic = {
  /** Does nothing, because a page can't close itself. */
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
