import type { EventModule } from 'react-native';
import { NativeEventEmitter as WebEmitter } from 'react-native-web';

/** The toolkit's own one tells a module of its listeners on iOS only. */
export class NativeEventEmitter extends WebEmitter {
  constructor(module?: EventModule) {
    super(module);
    Object.assign(this, { _nativeModule: module });
  }
}
