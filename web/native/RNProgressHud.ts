/*
 * Turns the native overlay's many methods into calls of one function, which hands a sign, a text
 * and a mask to the web overlay. Methods without a mask leave it undefined, so that the default
 * applies.
 */
import type { RNProgressHud as ProgressHud, ProgressHudMask } from 'react-native';
import {
  hideProgress,
  hideProgressAfter,
  type Mask,
  type ProgressSign,
  showProgress,
} from '../overlay/progress';

const masks: Record<ProgressHudMask, Mask> = { 1: 'none', 2: 'clear', 3: 'black' };

/**
 * Shows a progress overlay. By default it blocks taps invisibly: screens show it during requests,
 * and nothing may be sent twice.
 */
const show = (sign: ProgressSign, text: string, mask: ProgressHudMask = 2) =>
  showProgress(sign, text, masks[mask]);

export const RNProgressHud: ProgressHud = {
  // Calls the function above, not this method itself: a property's name isn't a variable inside
  // the object.
  show: () => show('busy', ''),
  showWithMaskType: (mask) => show('busy', '', mask),
  showWithStatus: (text) => show('busy', text),
  showWithStatusAndMaskType: (text, mask) => show('busy', text, mask),
  showInfoWithStatus: (text) => show('info', text),
  showInfoWithStatusAndMaskType: (text, mask) => show('info', text, mask),
  showSuccessWithStatus: (text) => show('success', text),
  showSuccessWithStatusAndMaskType: (text, mask) => show('success', text, mask),
  showErrorWithStatus: (text) => show('error', text),
  showErrorWithStatusAndMaskType: (text, mask) => show('error', text, mask),
  // The progress itself takes the place of the sign, where the other methods pass a fixed word.
  showProgressWithStatus: (progress, text) => show(progress, text),
  showProgressWithStatusAndMaskType: (progress, text, mask) => show(progress, text, mask),
  dismiss: hideProgress,
  dismissWithDelay: hideProgressAfter,
};
