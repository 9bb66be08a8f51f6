/** Also hears its presses inside a sheet, which on phones takes gestures for itself. */
export { Switch as PlatformSwitch } from 'react-native-gesture-handler';
