const MEMORY_MS = 60_000;

const failedAt = new Map<string, number>();

/**
 * Remembers where a request that was repeated at once has failed again. Callers also repeat failed
 * requests, after a pause. While a service is down, or refuses a key, each of these must be sent only
 * once: exchanges ban keys that send too much.
 */
export const uselessRetries = {
  add(name: string): void {
    failedAt.set(name, Date.now());
  },

  /** Whether an immediate retry has failed within the last minute. */
  has(name: string): boolean {
    const time = failedAt.get(name);
    // Compares the absolute difference: the device's clock may have been set back.
    return time !== undefined && Math.abs(Date.now() - time) < MEMORY_MS;
  },
};
