import { createShared } from '../hooks/createShared';
import { TapShield } from './TapShield';

const closings = createShared(0);

/**
 * Called by everything that a press takes off the screen: the second tap of an impatient finger
 * must not reach what lay below it.
 */
export const shieldTaps = (): void => closings.change((count) => count + 1);

/** Mounted once, above everything that can be touched. */
export const ClosingShield = () => {
  const count = closings.useValue();
  return count > 0 && <TapShield key={count} />;
};
