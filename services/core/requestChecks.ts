import type { ServicesState } from '../state';
import { type Reply, refusalCode, refuse } from './reply';
import type { SentRequest } from './request';

/**
 * The headers by which the tested app describes its requests. The production build doesn't send them.
 */
export const DescribingHeader = {
  /** Set if the app may repeat the request after a failure. */
  mayBeSentTwice: 'may-be-sent-twice',
  /** The name of the control that the user has pressed before, if it doesn't count as one that decides. */
  undecidedPress: 'undecided-press',
} as const;

/** State that requests may always change: prices move, and each client gets tokens of its own. */
const UNCHECKED: readonly string[] = [
  'prices',
  'accountTokens',
  'tradingTokens',
  'operations',
  'screenshots',
  'profilePictures',
] satisfies (keyof ServicesState)[];

/** State that the app also changes without a press, after a sign-in. */
const SYNCHRONISED: readonly string[] = ['devices', 'favourites'] satisfies (keyof ServicesState)[];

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

/** Returns a function that lists the parts of the state that have changed since. */
function watchState(state: ServicesState): () => string[] {
  const before = snapshotOf(state);
  return () =>
    [...snapshotOf(state)].flatMap(([name, text]) => (text === before.get(name) ? [] : name));
}

/** Runs a request again, and returns what is wrong if the app repeats it. */
async function findFaultOfSecondRun(
  state: ServicesState,
  run: () => Promise<Reply>,
): Promise<string | undefined> {
  const findChanges = watchState(state);
  try {
    await run();
  } catch (error) {
    return `is refused: ${error instanceof Error ? error.message : error}`;
  }
  const changes = findChanges();
  return changes.length > 0 ? `changes ${changes}` : undefined;
}

/**
 * Runs a request, and refuses it if the app shouldn't have sent it like this:
 *
 * - It may repeat the request, but a second run changes something or is refused. Such a request could buy
 *   or pay twice, or seem to have failed.
 * - The request changes something, but was started by a control that doesn't count as one that decides. An
 *   impatient user could start it twice.
 */
export async function runChecked(
  state: ServicesState,
  { method, target, headers }: SentRequest,
  run: () => Promise<Reply>,
): Promise<Reply> {
  const undecidedPress = headers[DescribingHeader.undecidedPress];
  const findChanges = undecidedPress ? watchState(state) : () => [];
  const reply = await run();
  const path = target.replace(/\?.*/s, '');
  const changes = findChanges().filter((name) => !SYNCHRONISED.includes(name));
  if (changes.length > 0) {
    const control = decodeURIComponent(String(undecidedPress));
    refuse(
      refusalCode.appFault,
      `${method} ${path} changes ${changes}, but "${control}" isn't a button that decides`,
    );
  }
  if (!headers[DescribingHeader.mayBeSentTwice]) return reply;
  const fault = await findFaultOfSecondRun(state, run);
  if (!fault) return reply;
  refuse(refusalCode.appFault, `The app may repeat ${method} ${path}, but a second one ${fault}`);
}
