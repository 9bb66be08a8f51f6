import type { EventModule } from 'react-native';
import { NativeEventEmitter as WebEmitter } from 'react-native-web';

/**
 * Tells a native module when the app adds or removes a listener for its events. The version of
 * react-native-web does so only on iOS.
 */
export class NativeEventEmitter extends WebEmitter {
  constructor(module?: EventModule) {
    super(module);
    Object.assign(this, { _nativeModule: module });
  }
}
