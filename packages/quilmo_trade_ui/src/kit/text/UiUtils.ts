import { Dimensions, PixelRatio } from 'react-native';
import { Constants } from './Constants';

/** The screen size that the layouts are designed for, in points. */
const uiWidth = 375;
const uiHeight = 812;

const window = () => Dimensions.get('window');

const { screenWidth, screenHeight } = Constants;
const pixelRatio = PixelRatio.get();
const fontScale = PixelRatio.getFontScale();
const scale = Math.min(screenHeight / 667, screenWidth / uiWidth);

export const UiUtils = {
  uiWidth,
  uiHeight,
  /** One physical pixel, in points. */
  pixel: 1 / pixelRatio,
  pixelRatio,
  fontScale,
  screenWidth,
  screenHeight,
  scale,
  /**
   * Converts a width of the design to points. Uses at most the screen's width at the app's start: on a
   * phone that is turned later, buttons and pictures keep their size.
   */
  autoWidth: (x: number) => (Math.min(window().width, screenWidth) * x) / uiWidth,
  /**
   * Converts a height of the design to points. Uses at least the height of the full screen: a
   * browser's open keyboard shrinks the window, and sheets that open meanwhile keep their height
   * after it has closed.
   */
  autoHeight: (y: number) => (Math.max(window().height, screenHeight) * y) / uiHeight,
  /** A font size that follows the screen's size, whatever text size the phone is set to. */
  setSpText: (size: number) =>
    Math.round(((size * scale + 0.5) * pixelRatio) / fontScale) / pixelRatio,
};

const pixelScale = () => (Constants.isAndroid && window().scale > 0 ? window().scale : 1);

export const dp2px = (dp: number): number => dp * pixelScale();
export const px2dp = (px: number): number => px / pixelScale();

/** Converts a length to points, from a design that is 750 wide. */
export const pxToDp = (px: number): number => (px * window().width) / 750;
/** Converts a length to points, from a design that is 375 wide. */
export const pxToDp1X = (px: number): number => (px * window().width) / uiWidth;
