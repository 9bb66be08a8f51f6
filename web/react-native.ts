/**
 * Simulates React Native in browsers and in tests: the app's and libraries' imports from
 * 'react-native' lead here. react-native-web renders the views. The exports below replace those
 * that it lacks or leaves empty.
 */
export * from 'react-native-web';
export { NativeModules } from './native';
export { requireNativeComponent } from './native/views';
export { Alert } from './phone/Alert';
export { Animated } from './phone/Animated';
export { AppState } from './phone/AppState';
export { BackHandler } from './phone/BackHandler';
export { default as codegenNativeComponent } from './phone/codegenNativeComponent';
export { FlatList } from './phone/FlatList';
export { Image } from './phone/Image';
export { InteractionManager } from './phone/InteractionManager';
export { Keyboard } from './phone/Keyboard';
export { Linking } from './phone/Linking';
export { Modal } from './phone/Modal';
export { NativeEventEmitter } from './phone/NativeEventEmitter';
export { PanResponder } from './phone/PanResponder';
export { RefreshControl } from './phone/RefreshControl';
export { ScrollView } from './phone/ScrollView';
export { Switch } from './phone/Switch';
export { Text } from './phone/Text';
export { TextInput } from './phone/TextInput';
export { Pressable, TouchableOpacity } from './phone/touchables';
export { codegenNativeCommands, TurboModuleRegistry } from './phone/turboModules';
export { useAnimatedValue } from './phone/useAnimatedValue';
