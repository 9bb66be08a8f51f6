/*
 * Spies on the native module to check which of its functions `ProgressHUD` calls, and with which
 * arguments, when a mask is given or left out.
 */
import { NativeModules } from 'react-native';
import { expect, test, vi } from 'vitest';
import { ProgressHUD, ProgressHUDMaskType } from './ProgressHUD';

test('calls the native functions for masks only when a mask is given', () => {
  const hud = NativeModules.RNProgressHud;
  const show = vi.spyOn(hud, 'show').mockReturnValue();
  const showMasked = vi.spyOn(hud, 'showWithMaskType').mockReturnValue();
  const showProgress = vi.spyOn(hud, 'showProgressWithStatusAndMaskType').mockReturnValue();
  ProgressHUD.show();
  ProgressHUD.show(ProgressHUDMaskType.Black);
  ProgressHUD.showProgressWithStatus(0.5, 'Uploading', ProgressHUDMaskType.Clear);
  // The inner array holds one call's arguments, so this expects a single call without arguments.
  expect(show.mock.calls).toEqual([[]]);
  expect(showMasked.mock.calls).toEqual([[3]]);
  expect(showProgress.mock.calls).toEqual([[0.5, 'Uploading', 2]]);
});
