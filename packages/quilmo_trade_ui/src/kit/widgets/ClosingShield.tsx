import { createSharedState } from '../hooks/createSharedState';
import { ignoreKeyPresses } from './keyPresses';
import { TapShield } from './TapShield';

/** How long the user must not tap after a message that they have to read before they tap again. */
const READING_MS = 1000;

const closeCount = createSharedState(0);
const messageCount = createSharedState(0);

/**
 * Blocks taps for a moment. Call this whenever a press closes something, so that the second tap of
 * an impatient user doesn't reach the screen below.
 */
export const shieldTaps = (): void => {
  closeCount.update((count) => count + 1);
  ignoreKeyPresses();
};

/**
 * Blocks taps until the user has paused to read a message. Call this for a message that says why
 * another press could do harm.
 */
export const shieldUntilRead = (): void => {
  messageCount.update((count) => count + 1);
  ignoreKeyPresses();
};

/**
 * Blocks taps after each call of the functions above. Mounted once, above everything that can be
 * touched.
 */
export const ClosingShield = () => {
  const closed = closeCount.useValue();
  const messages = messageCount.useValue();
  return (
    <>
      {closed > 0 && <TapShield key={`closed ${closed}`} />}
      {messages > 0 && <TapShield key={`message ${messages}`} quietMs={READING_MS} />}
    </>
  );
};
