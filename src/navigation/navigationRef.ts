import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';

/**
 * Navigates from code outside the screens. Check `isReady()` first: before the router is rendered,
 * there is no navigator.
 */
export const navigationRef = createNavigationContainerRef<ParamListBase>();
