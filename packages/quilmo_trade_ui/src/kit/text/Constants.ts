import { fontFace } from '@kestrelvane/ui_base';
import { Dimensions, NativeModules, Platform } from 'react-native';

const { os = Platform.OS, safeBottom = 0, minFontSize = 0 } = NativeModules.ConstantsModule;
const isAndroid = os === 'android';
const isIos = os === 'ios';
const { width: screenWidth, height: screenHeight } = Dimensions.get('window');

/**
 * The kit's constants. Use `isAndroid` and `isIos` instead of `Platform`: in a browser the app acts
 * like a phone, and the native module says like which one.
 */
export const Constants = {
  debug: false,
  isAndroid,
  isIos,
  // Android's system font has no medium weights, so "bold" replaces them there.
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
  /** The font for numbers; undefined for the system font. */
  FontFamilyNumber: isIos ? fontFace('Helvetica Neue') : undefined,
  screenWidth,
  screenHeight,
  safeBottom,
  /** The user's minimum font size, in which browsers draw smaller letters; 0 if there is none. */
  minFontSize,
  /** The space that screens and sheets leave below their last element. */
  bottomOffset: safeBottom + 20,
} as const;
