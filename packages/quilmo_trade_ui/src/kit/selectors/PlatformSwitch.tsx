/**
 * The switch of react-native-gesture-handler also works inside sheets, which capture other touches
 * on phones.
 */
export { Switch as PlatformSwitch } from 'react-native-gesture-handler';
