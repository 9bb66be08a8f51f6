/**
 * Which errors are a server's refusal. The error record itself keeps no HTTP status, and callers
 * get it as the server sent it, so the knowledge lies beside it.
 */
const refusals = new WeakSet<object>();

export function markRefusal<T extends object>(answer: T): T {
  refusals.add(answer);
  return answer;
}

/**
 * Whether the server answered and said no. After any other failure (a time-out, a lost connection,
 * HTTP 500) an order may have been placed all the same, and must not be sent again.
 */
export function isRefusal(error: unknown): boolean {
  return typeof error === 'object' && error !== null && refusals.has(error);
}
