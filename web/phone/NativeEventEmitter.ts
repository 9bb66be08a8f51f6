import type { EventModule } from 'react-native';
import { NativeEventEmitter as WebEmitter } from 'react-native-web';

/** react-native-web tells a module about its listeners only on iOS; this emitter always does. */
export class NativeEventEmitter extends WebEmitter {
  constructor(module?: EventModule) {
    super(module);
    Object.assign(this, { _nativeModule: module });
  }
}
