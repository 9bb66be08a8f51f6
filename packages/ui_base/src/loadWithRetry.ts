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

/** Whether an error is a failure of `loadForScreen`. */
export const isScreenFailure = (error: object): boolean => screenFailures.has(error);

/**
 * Like `loadWithRetry`, for a part of the screen that shows a spinner while it loads. Some browsers
 * must reload the page for a part that fails to load: for these parts, they do so only while a spinner
 * is visible, not if one loads in advance or the user has left it.
 */
export const loadForScreen = <Part>(
  load: () => Promise<Part>,
  onFirstFailure?: () => void,
): Promise<Part> =>
  loadWithRetry(
    () =>
      load().catch((error) => {
        screenFailures.add(error);
        throw error;
      }),
    onFirstFailure,
  );
