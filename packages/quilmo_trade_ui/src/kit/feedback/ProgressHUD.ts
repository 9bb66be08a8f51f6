import { NativeModules, type ProgressHudMask, type RNProgressHud } from 'react-native';

/**
 * Whether the overlay blocks taps on the screen behind it: not at all, invisibly, or under a dark
 * layer.
 */
export const ProgressHUDMaskType = { None: 1, Clear: 2, Black: 3 } as const;

const hud = (): RNProgressHud => NativeModules.RNProgressHud;

/**
 * The progress overlay, which blocks the screen during a remote call. Calls of `show` aren't
 * counted: one `dismiss` removes the overlay, and does nothing if none is shown.
 */
export const ProgressHUD = {
  show: (mask?: ProgressHudMask) => (mask ? hud().showWithMaskType(mask) : hud().show()),

  showWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask ? hud().showWithStatusAndMaskType(text, mask) : hud().showWithStatus(text),

  showInfoWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask ? hud().showInfoWithStatusAndMaskType(text, mask) : hud().showInfoWithStatus(text),

  showSuccessWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask ? hud().showSuccessWithStatusAndMaskType(text, mask) : hud().showSuccessWithStatus(text),

  showErrorWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask ? hud().showErrorWithStatusAndMaskType(text, mask) : hud().showErrorWithStatus(text),

  showProgressWithStatus: (progress: number, text: string, mask?: ProgressHudMask) =>
    mask
      ? hud().showProgressWithStatusAndMaskType(progress, text, mask)
      : hud().showProgressWithStatus(progress, text),

  dismiss: () => hud().dismiss(),

  dismissWithDelay: (milliseconds: number) => hud().dismissWithDelay(milliseconds),
};
