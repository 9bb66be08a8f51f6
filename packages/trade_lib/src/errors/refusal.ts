import { isObject, isText } from '../checks/fromOutside';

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
  return isObject(error) && refusals.has(error);
}

const lostAnswers = new WeakSet<object>();

export function markLostAnswer<T>(failure: T): T {
  if (isObject(failure)) lostAnswers.add(failure);
  return failure;
}

/**
 * Whether a request has left and nobody can say what became of it. Where a gateway answers for a
 * server that broke down, the failure is its page: a text.
 */
export function isAnswerLost(error: unknown): boolean {
  return isText(error) || (isObject(error) && lostAnswers.has(error));
}
