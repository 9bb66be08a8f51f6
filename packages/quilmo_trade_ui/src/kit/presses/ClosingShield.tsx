import { createSharedState } from '../hooks/createSharedState';
import { ignoreKeyPresses } from './pressEvents';
import { QUIET_MS } from './quietTime';
import { startPause } from './repeatPause';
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
 * Ignores presses that may only repeat the last one, until the user has paused for a second. Call this
 * when a request has ended: users who go on pressing must not buy something again, or press what has
 * appeared there.
 */
export const shieldResult = (): void => startPause();

/**
 * Ignores further presses of a star or switch only for a moment. Call this when it has changed, also after
 * its request: the user sees the result at once, and may take it back, or go on with the next one.
 */
export const shieldToggle = (): void => startPause(QUIET_MS, { x: 0, y: 0 });

/**
 * Blocks taps after each call of `shieldTaps`. Mounted once, above everything that can be touched.
 */
export const ClosingShield = () => {
  const count = closeCount.useValue();
  return count > 0 && <TapShield key={count} />;
};
