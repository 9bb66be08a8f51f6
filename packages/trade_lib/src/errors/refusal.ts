import { isObject, isText } from '../checks/fromOutside';

/**
 * Errors with which a server rejected a request. Callers get the server's record unchanged, so it
 * is marked by being in this set.
 */
const refusals = new WeakSet<object>();

export function markRefusal<T extends object>(answer: T): T {
  refusals.add(answer);
  return answer;
}

/**
 * Whether the server answered and rejected the request. After any other failure (a time-out, a lost
 * connection, HTTP 500) an order may have been placed, and must not be sent again.
 */
export function isRefusal(error: unknown): boolean {
  return isObject(error) && refusals.has(error);
}

const lostAnswers = new WeakSet<object>();

export function markLostAnswer<T>(failure: T): T {
  if (isObject(failure)) lostAnswers.add(failure);
  return failure;
}

/**
 * Whether a request was sent and its outcome is unknown. An error that is a text is the page of a
 * gateway whose server broke down.
 */
export function isAnswerLost(error: unknown): boolean {
  return isText(error) || (isObject(error) && lostAnswers.has(error));
}
