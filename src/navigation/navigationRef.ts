import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';

/**
 * Navigates from code outside the screens. Check `isReady()` first: before the router is rendered,
 * there is no navigator.
 */
export const navigationRef = createNavigationContainerRef<ParamListBase>();

/** Calls `open` as soon as pages can be opened: at once, or when the app has rendered its router. */
export function whenNavigationReady(open: () => void): void {
  if (navigationRef.isReady()) {
    open();
    return;
  }
  const removeListener = navigationRef.addListener('ready', () => {
    removeListener();
    open();
  });
}
