import { type GestureResponderEvent, StyleSheet } from 'react-native';
import { createSharedState } from '../hooks/createSharedState';
import { TapShield } from './TapShield';

/**
 * How long the user must pause before a tap counts that may only repeat the last one. Impatient users
 * tap more than once a second.
 */
const PAUSE_MS = 1000;

/** Taps that are at most this far from each other, in points, are at the same place. */
const MAX_DISTANCE = 30;

let lastTap = { x: 0, y: 0, time: 0 };

/** Records where a touch begins, without becoming its responder. */
export function recordTouch({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): false {
  lastTap = { x: pageX, y: pageY, time: Date.now() };
  return false;
}

interface Shield {
  /** Counts the shields: each is a new one, even at the same place. */
  number: number;
  x: number;
  y: number;
  /** The part of the pause that is over already. */
  pastMs: number;
}

const lastShield = createSharedState<Shield>({ number: 0, x: 0, y: 0, pastMs: 0 });

const shieldLastTap = (pastMs: number): void =>
  lastShield.update(({ number }) => ({ number: number + 1, x: lastTap.x, y: lastTap.y, pastMs }));

/** Does nothing: on phones, people press buttons with their fingers. */
export const ignoreKeyPresses = (): void => {};

/**
 * Ignores taps at the place of the last one until the user has paused. Call this when a request has
 * ended: who goes on tapping hasn't decided anything new.
 */
export const ignoreRepeatedPresses = (): void => shieldLastTap(0);

/**
 * Does the same when the user has deleted a row of a list, and the next one appears there. But the
 * pause begins with the last tap: who deletes one row after another goes on as soon as the first has
 * gone.
 */
export function ignorePressesOnNextRow(): void {
  // The device's clock may have been set back meanwhile.
  const pastMs = Math.abs(Date.now() - lastTap.time);
  if (pastMs < PAUSE_MS) shieldLastTap(pastMs);
}

/** The shield that ignores these taps. Mounted above everything that can be touched. */
export function RepeatedTapShield() {
  const { number, x, y, pastMs } = lastShield.useValue();
  if (number === 0) return null;
  const place = { left: x - MAX_DISTANCE, top: y - MAX_DISTANCE };
  return (
    <TapShield key={number} quietMs={PAUSE_MS} pastMs={pastMs} style={[styles.place, place]} />
  );
}

const styles = StyleSheet.create({
  place: {
    right: undefined,
    bottom: undefined,
    width: 2 * MAX_DISTANCE,
    height: 2 * MAX_DISTANCE,
  },
});
