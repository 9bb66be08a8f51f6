import { createSharedState } from '../hooks/createSharedState';
import { TapShield } from './TapShield';

const closings = createSharedState(0);

/**
 * Called by everything that a press takes off the screen: the second tap of an impatient finger
 * must not reach what lay below it.
 */
export const shieldTaps = (): void => closings.update((count) => count + 1);

/** Mounted once, above everything that can be touched. */
export const ClosingShield = () => {
  const count = closings.useValue();
  return count > 0 && <TapShield key={count} />;
};
