import type { EventModule, NativeEvents } from 'react-native';
import { DeviceEventEmitter } from 'react-native-web';

/**
 * Creates a native module that sends events to the app. Like a module of iOS, it sends none until
 * the app has added a listener to the module itself.
 */
function createEventModule() {
  let listeners = 0;
  const module: EventModule = {
    addListener() {
      listeners += 1;
    },
    removeListeners(count) {
      listeners -= count;
    },
  };
  return { module, hasListeners: () => listeners > 0 };
}

export const utilsEvents = createEventModule();
export const pushEvents = createEventModule();

export function sendNativeEvent<Name extends keyof NativeEvents>(
  name: Name,
  body: NativeEvents[Name],
): void {
  const { hasListeners } = name.startsWith('push_') ? pushEvents : utilsEvents;
  if (hasListeners()) DeviceEventEmitter.emit(name, body);
}
