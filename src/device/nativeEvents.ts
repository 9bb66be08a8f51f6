import { NativeEventEmitter, type NativeEvents, NativeModules } from 'react-native';

const utils = new NativeEventEmitter(NativeModules.NativeUtils);
const pushService = new NativeEventEmitter(NativeModules.PushService);

/**
 * Subscribes to an event at the module that sends it. On iOS a module sends no events until it has
 * a listener of its own, so a listener at the device-wide emitter would receive none.
 */
export const onNativeEvent = <Name extends keyof NativeEvents>(
  name: Name,
  listener: (body: NativeEvents[Name]) => void,
) => (name.startsWith('push_') ? pushService : utils).addListener(name, listener);
