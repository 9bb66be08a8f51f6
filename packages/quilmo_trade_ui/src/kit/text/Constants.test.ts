/*
 * Covers a native module that leaves out `safeBottom`.
 */
import { NativeModules } from 'react-native';
import { expect, it } from 'vitest';

it('keeps a margin below sheets when the native part reports no safe area', async () => {
  // Has to precede the import, because `Constants` reads the native module once, while it loads.
  Object.assign(NativeModules.ConstantsModule, { safeBottom: undefined });
  const { Constants } = await import('./Constants');
  expect(Constants).toMatchObject({ safeBottom: 0, bottomOffset: 20 });
});
