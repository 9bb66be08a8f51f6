import { fontFace } from '@kestrelvane/ui_base';
import { Dimensions, NativeModules, Platform } from 'react-native';

const { os = Platform.OS, safeBottom: nativeSafeBottom } = NativeModules.ConstantsModule;
const isAndroid = os === 'android';
const isIos = os === 'ios';
const { width: screenWidth, height: screenHeight } = Dimensions.get('window');
const safeBottom = isIos ? nativeSafeBottom : 0;

/**
 * The kit's own constants, apart from the app's. In a browser the native part says which
 * phone it plays, so ask here for the system, never `Platform`.
 */
export const Constants = {
  debug: false,
  isAndroid,
  isIos,
  // Android has no medium weights of its own font.
  bold: isAndroid ? 'bold' : '500',
  bold_600: isAndroid ? 'bold' : '600',
  alibabaFontRegular: fontFace(isIos ? 'ALIBABAFont-Regular' : 'TG-TYPE-Regular'),
  alibabaFontBold: fontFace(isIos ? 'ALIBABAFont-Bold' : 'TG-TYPE-Bold'),
  PingFangSCRegular: fontFace('PingFangSC-Regular'),
  PingFangSCUltralight: fontFace('PingFangSC-Ultralight'),
  PingFangSCLight: fontFace('PingFangSC-Light'),
  PingFangSCThin: fontFace('PingFangSC-Thin'),
  PingFangSCMedium: fontFace('PingFangSC-Medium'),
  PingFangSCSmeibold: fontFace('PingFangSC-Semibold'),
  /** The font of figures; absent means the phone's own. */
  FontFamilyNumber: isIos ? fontFace('Helvetica Neue') : undefined,
  screenWidth,
  screenHeight,
  safeBottom,
  /** What screens and sheets keep free below their last element. */
  bottomOffset: safeBottom + 20,
} as const;
