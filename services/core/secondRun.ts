import type { ServicesState } from '../state';
import { type Reply, refusalCode, refuse } from './reply';
import type { SentRequest } from './request';

/**
 * The header by which the tested app names requests that it may repeat after a failure. The
 * production build doesn't send it.
 */
export const MAY_BE_SENT_TWICE = 'may-be-sent-twice';

/** State that may differ after a second run: prices move, and each client gets tokens of its own. */
const UNCHECKED: readonly string[] = [
  'prices',
  'accountTokens',
  'tradingTokens',
  'operations',
  'screenshots',
  'profilePictures',
] satisfies (keyof ServicesState)[];

/** The state as text, including what JSON itself can't write. */
const textOf = (value: unknown): string =>
  JSON.stringify(value, (_name, part) => {
    if (part instanceof Map || part instanceof Set) return [...part];
    return typeof part === 'bigint' ? String(part) : part;
  });

const snapshotOf = (state: ServicesState): Map<string, string> =>
  new Map(
    Object.entries(state)
      .filter(([name]) => !UNCHECKED.includes(name))
      .map(([name, value]) => [name, textOf(value)]),
  );

/**
 * Runs a request. If the app may repeat it, runs it twice, and refuses it if the second run changes
 * anything or is refused: such a request could buy or pay twice, or seem to have failed.
 */
export async function checkSecondRun(
  state: ServicesState,
  { method, target, headers }: SentRequest,
  run: () => Promise<Reply>,
): Promise<Reply> {
  const reply = await run();
  if (!headers[MAY_BE_SENT_TWICE]) return reply;
  const before = snapshotOf(state);
  const refusal = await run().then(
    () => undefined,
    (error) => `is refused: ${error.message}`,
  );
  const after = snapshotOf(state);
  const changed = [...after.keys()].filter((name) => after.get(name) !== before.get(name));
  const fault = refusal ?? (changed.length > 0 ? `changes ${changed}` : undefined);
  if (!fault) return reply;
  const path = target.replace(/\?.*/s, '');
  refuse(refusalCode.malformed, `The app may repeat ${method} ${path}, but a second one ${fault}`);
}
