import { createSharedState } from '../hooks/createSharedState';
import { ignoreKeyPresses } from './keyPresses';
import { TapShield } from './TapShield';

const closeCount = createSharedState(0);

/**
 * Blocks taps for a moment. Call this whenever a press closes something, so that the second tap of
 * an impatient user doesn't reach the screen below.
 */
export const shieldTaps = (): void => {
  closeCount.update((count) => count + 1);
  ignoreKeyPresses();
};

/**
 * Blocks taps after each call of `shieldTaps`. Mounted once, above everything that can be touched.
 */
export const ClosingShield = () => {
  const count = closeCount.useValue();
  return count > 0 && <TapShield key={count} />;
};
