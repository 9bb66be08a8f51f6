import type { NativeModulesStatic } from 'react-native';
import { Analytics, CrashReports } from './Analytics';
import { ConfigModule } from './ConfigModule';
import { createConstantsModule } from './ConstantsModule';
import { Haptics } from './Haptics';
import { KVMeModule } from './KVMeModule';
import { Login } from './Login';
import { NativeUtils } from './NativeUtils';
import { PushService } from './PushService';
import { RNProgressHud } from './RNProgressHud';
import { Toast } from './Toast';

export const NativeModules: NativeModulesStatic = {
  Analytics,
  ConfigModule,
  ConstantsModule: createConstantsModule(),
  CrashReports,
  Haptics,
  KVMeModule,
  Login,
  NativeUtils,
  PushService,
  RNProgressHud,
  Toast,
};
