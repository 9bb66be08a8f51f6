import { NativeEventEmitter, type NativeEvents, NativeModules } from 'react-native';

const utils = new NativeEventEmitter(NativeModules.NativeUtils);
const pushService = new NativeEventEmitter(NativeModules.PushService);

/**
 * Listens where the native part speaks. At the emitter of the device it would hear nothing on iOS,
 * where a module is silent until somebody listens to the module itself.
 */
export const onNativeEvent = <Name extends keyof NativeEvents>(
  name: Name,
  listener: (body: NativeEvents[Name]) => void,
) => (name.startsWith('push_') ? pushService : utils).addListener(name, listener);
