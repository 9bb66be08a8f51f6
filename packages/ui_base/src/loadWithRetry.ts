const MAX_WAIT_SECONDS = 10;

/**
 * A browser loads parts of the app when they are first needed, and may have no connection then. A
 * part that failed to load would take the whole screen down: so it is asked for until it comes.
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
