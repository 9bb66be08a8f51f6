import { Dimensions, Platform, StatusBar } from 'react-native';
import { createConstants } from './createConstants';
import { nativeConstants } from './nativeConstants';

const { width, height } = Dimensions.get('window');

/** Facts about the device, the build and the screen, read once at start. */
export const Constants = createConstants(nativeConstants, {
  os: nativeConstants.os ?? (Platform.OS === 'ios' ? 'ios' : 'android'),
  statusBarHeight: StatusBar.currentHeight,
  screenWidth: width,
  screenHeight: height,
  timezoneOffset: new Date().getTimezoneOffset(),
});
