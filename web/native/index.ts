/*
 * Collects the web implementations of the native modules in one object, whose type is that of
 * React Native's own `NativeModules`.
 */
import type { NativeModulesStatic } from 'react-native';
import { Analytics, CrashReports } from './Analytics';
import { Clipboard } from './Clipboard';
import { ConfigModule } from './ConfigModule';
import { createConstantsModule } from './ConstantsModule';
import { Haptics } from './Haptics';
import { ImagePicker } from './ImagePicker';
import { ImageResizer } from './ImageResizer';
import { KVMeModule } from './KVMeModule';
import { Login } from './Login';
import { NativeUtils } from './NativeUtils';
import { Permissions } from './Permissions';
import { PushService } from './PushService';
import { RNProgressHud } from './RNProgressHud';
import { Toast } from './Toast';

/**
 * The shorthand keys are the names by which callers find the modules, so renaming an import here
 * changes its key. The constants are created once, when this module loads.
 */
export const NativeModules: NativeModulesStatic = {
  Analytics,
  Clipboard,
  ConfigModule,
  ConstantsModule: createConstantsModule(),
  CrashReports,
  Haptics,
  ImagePicker,
  ImageResizer,
  KVMeModule,
  Login,
  NativeUtils,
  Permissions,
  PushService,
  RNProgressHud,
  Toast,
};
