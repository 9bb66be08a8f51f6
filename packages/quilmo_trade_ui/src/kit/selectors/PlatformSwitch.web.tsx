/** A browser's own switch hears its presses everywhere. */
export { Switch as PlatformSwitch } from 'react-native';
