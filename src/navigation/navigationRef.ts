import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';

/**
 * The way to navigate from code outside the screens. Ask `isReady()` first: until the router has
 * been drawn there is nothing to navigate.
 */
export const navigationRef = createNavigationContainerRef<ParamListBase>();
