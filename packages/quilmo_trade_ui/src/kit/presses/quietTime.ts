/**
 * How long the user must not press anything before the app takes presses again. Those of impatient
 * users follow each other faster, and no user can read a new page in less time.
 */
export const QUIET_MS = 320;

/**
 * How long the user must pause before a press counts that may only repeat the last one. Impatient
 * users press more than once a second.
 */
export const REPEAT_PAUSE_MS = 1000;

/**
 * The maximum that a single frame adds to the time without a press. A slow phone reports presses
 * only after it has rendered the frame.
 */
const MAX_FRAME_MS = 100;

/**
 * Calls `onQuiet` when the user can have seen the screen for a moment. Each press in the meantime
 * has to start the time again. The returned function ends it.
 */
export function waitForQuiet(onQuiet: () => void, quietMs = QUIET_MS): () => void {
  let quietTime = 0;
  let lastFrameAt: number | undefined;
  // `now` doesn't depend on the device's clock, which may be changed meanwhile.
  const onFrame = (now: number) => {
    quietTime += Math.min(now - (lastFrameAt ?? now), MAX_FRAME_MS);
    lastFrameAt = now;
    if (quietTime < quietMs) frame = requestAnimationFrame(onFrame);
    else onQuiet();
  };
  let frame = requestAnimationFrame(onFrame);
  return () => cancelAnimationFrame(frame);
}
