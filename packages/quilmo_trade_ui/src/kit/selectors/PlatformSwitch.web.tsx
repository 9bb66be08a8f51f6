/** In browsers React Native's own switch also works inside sheets. */
export { Switch as PlatformSwitch } from 'react-native';
