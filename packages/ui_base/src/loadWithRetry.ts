const MAX_WAIT_SECONDS = 10;

/**
 * Loads a part of the app, with endless retries. Browsers load parts on demand and may be offline
 * then, and a part that fails to load would crash the whole screen.
 */
export async function loadWithRetry<Part>(
  load: () => Promise<Part>,
  onFirstFailure?: () => void,
): Promise<Part> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await load();
    } catch {
      if (attempt === 1) onFirstFailure?.();
      await new Promise<void>((done) => {
        setTimeout(done, Math.min(attempt, MAX_WAIT_SECONDS) * 1000);
      });
    }
  }
}

const screenFailures = new WeakSet<object>();
const failuresInAdvance = new WeakSet<object>();

/** Whether an error is a failure of `loadForScreen`. */
export const isScreenFailure = (error: object): boolean => screenFailures.has(error);

/** Whether an error is a failure of `loadInAdvance`. */
export const isFailureInAdvance = (error: object): boolean => failuresInAdvance.has(error);

const recordFailure =
  <Part>(load: () => Promise<Part>, failures: WeakSet<object>) =>
  () =>
    load().catch((error) => {
      failures.add(error);
      throw error;
    });

/**
 * Like `loadWithRetry`, for a part of the screen that shows a spinner while it loads. Some browsers
 * must reload the page for a part that fails to load: for these parts, they do so only while a spinner
 * is visible, not if the user has left it.
 */
export const loadForScreen = <Part>(
  load: () => Promise<Part>,
  onFirstFailure?: () => void,
): Promise<Part> => loadWithRetry(recordFailure(load, screenFailures), onFirstFailure);

/** Like `loadWithRetry`, for a part that the user hasn't opened yet: no browser reloads the page for it. */
export const loadInAdvance = <Part>(load: () => Promise<Part>): Promise<Part> =>
  loadWithRetry(recordFailure(load, failuresInAdvance));
