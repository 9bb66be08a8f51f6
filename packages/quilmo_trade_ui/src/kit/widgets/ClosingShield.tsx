import { createSharedState } from '../hooks/createSharedState';
import { QUIET_MS } from './quietTime';
import { ignoreKeyPresses, ignoreRepeatedPresses } from './repeatedPresses';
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
 * Blocks taps like `shieldTaps`, and further presses at the same place for longer. Call this when a
 * request has ended: users who go on pressing must not buy something again, or press what has appeared
 * there.
 */
export const shieldResult = (): void => {
  shieldTaps();
  ignoreRepeatedPresses();
};

/**
 * Ignores further presses at the same place only for a moment. Call this when a star or switch has
 * changed, also after its request: the user sees the result at once, and may take it back, or go on
 * with the next one.
 */
export const shieldToggle = (): void => {
  // Removes the shield of the progress overlay, which would keep the user from the next star.
  closeCount.update(() => 0);
  ignoreRepeatedPresses(QUIET_MS);
};

/**
 * Blocks taps after each call of the functions above. Mounted once, above everything that can be
 * touched.
 */
export const ClosingShield = () => {
  const count = closeCount.useValue();
  return count > 0 && <TapShield key={count} />;
};
