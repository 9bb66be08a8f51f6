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

const failuresInAdvance = new WeakSet<object>();

/** Whether an error is the failure of `loadInAdvance`. */
export const isFailureInAdvance = (error: object): boolean => failuresInAdvance.has(error);

/**
 * Loads a part of the app before the user opens it. Some browsers must reload the page for a part
 * that fails to load: they do so only for parts that the user has opened.
 */
export const loadInAdvance = <Part>(load: () => Promise<Part>): Promise<Part> =>
  load().catch((error) => {
    failuresInAdvance.add(error);
    throw error;
  });
