let requestCount = 0;
/** For each request name, the number of the newest request whose response was used. */
const lastAccepted = new Map<string, number>();

/**
 * Detects outdated responses: the responses to a repeated request can arrive in any order, and a
 * late one would undo what the user has done since. Call this function when sending the request,
 * and the returned function when the response arrives: it returns false if the response to a newer
 * request was used before.
 */
export function acceptOnlyNewer(requestName: string): () => boolean {
  requestCount += 1;
  const requestNumber = requestCount;
  return () => {
    const isOutdated = requestNumber < (lastAccepted.get(requestName) ?? 0);
    if (isOutdated) return false;
    lastAccepted.set(requestName, requestNumber);
    return true;
  };
}
