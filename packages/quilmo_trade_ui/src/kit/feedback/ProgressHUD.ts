import { NativeModules, type ProgressHudMask, type RNProgressHud } from 'react-native';
import { shieldResult } from '../presses/ClosingShield';

/**
 * Whether the overlay blocks taps on the screen behind it: not at all, invisibly, or under a dark
 * layer.
 */
export const ProgressHUDMaskType = { None: 1, Clear: 2, Black: 3 } as const;

const hud = (): RNProgressHud => NativeModules.RNProgressHud;

let isShown = false;

const visibleHud = (): RNProgressHud => {
  isShown = true;
  return hud();
};

/**
 * The progress overlay, which blocks the screen during a remote call. Calls of `show` aren't
 * counted: one `dismiss` removes the overlay, and does nothing if none is shown.
 */
export const ProgressHUD = {
  show: (mask?: ProgressHudMask) =>
    mask ? visibleHud().showWithMaskType(mask) : visibleHud().show(),

  showWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask ? visibleHud().showWithStatusAndMaskType(text, mask) : visibleHud().showWithStatus(text),

  showInfoWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask
      ? visibleHud().showInfoWithStatusAndMaskType(text, mask)
      : visibleHud().showInfoWithStatus(text),

  showSuccessWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask
      ? visibleHud().showSuccessWithStatusAndMaskType(text, mask)
      : visibleHud().showSuccessWithStatus(text),

  showErrorWithStatus: (text: string, mask?: ProgressHudMask) =>
    mask
      ? visibleHud().showErrorWithStatusAndMaskType(text, mask)
      : visibleHud().showErrorWithStatus(text),

  showProgressWithStatus: (progress: number, text: string, mask?: ProgressHudMask) =>
    mask
      ? visibleHud().showProgressWithStatusAndMaskType(progress, text, mask)
      : visibleHud().showProgressWithStatus(progress, text),

  dismiss: () => {
    // The taps of an impatient user go on, and would press what the overlay has covered.
    if (isShown) shieldResult();
    isShown = false;
    hud().dismiss();
  },

  dismissWithDelay: (milliseconds: number) => hud().dismissWithDelay(milliseconds),
};
