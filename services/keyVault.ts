/*
 * Keeps the exchange keys of users: it lists, imports, renames and deletes them. All handlers work
 * on state.keys and find a key by its user as well as its id. An import opens the sealed secret
 * with uploadKey, derives the key's id from its content and makes sure that a futures account
 * exists under this id.
 */
import { createHash } from 'node:crypto';
import { answer, refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';
import { filledText, record, text } from './core/shapes';
import { openFuturesAccount } from './futures/account';
import { seedListings } from './seed/exchanges';

const GONE = -3;
const WRONG_FORMAT = -99;

const readUpload = record({ exchange: filledText, alias: text, secret: filledText });
const readKeyId = record({ key_id: filledText });

/** What a newly imported key finds on its exchange. */
const firstBalances = { USDT: 1000, BTC: 0.01 };

export function keyVault({ calls, state, uploadKey }: Services): void {
  const rules = { access: 'account' } as const;
  // A key of another user is refused just like a missing one, so the answer doesn't reveal that
  // the id exists.
  const ownKey = (userId: string, keyId: string) =>
    state.keys.find((key) => key.userId === userId && key.id === keyId) ??
    refuse(GONE, 'the vault holds no such key');

  calls.get('tradeServiceHost', '/key/get_all', rules, ({ user }) =>
    answer(
      state.keys
        .filter(({ userId }) => userId === user.id)
        .map(({ exchange, id, alias }) => ({ exchange, key_id: id, alias })),
    ),
  );

  calls.post('tradeServiceHost', '/key/save', rules, ({ user, body }) => {
    const { exchange, alias, secret: sealed } = body(readUpload);
    // hasOwn accepts only listed names. A plain lookup would also find inherited ones such as
    // "toString".
    if (!Object.hasOwn(seedListings, exchange)) {
      refuse(refusalCode.malformed, `there is no exchange ${exchange}`);
    }
    const opened = uploadKey.open(sealed);
    if (opened === undefined) {
      return refuse(WRONG_FORMAT, 'secret was not sealed with the public key of this server');
    }
    // "a|||b" and "a|||b|||c" pass. "a|||" has an empty secret, and "a|||b|||c|||d" leaves two
    // extra fields; both are refused.
    const [apiKey, secret, ...extra] = opened.split('|||');
    if (!apiKey || !secret || extra.length > 1) {
      return refuse(WRONG_FORMAT, 'secret must hold key, secret and at most one extra field');
    }
    // The same key text always gets the same id, so an import that is repeated changes nothing.
    const id = createHash('sha256').update(`${user.id} ${exchange} ${apiKey}`).digest('hex');
    const keyId = `key-${id.slice(0, 16)}`;
    // The hashed text includes the user's id, so a key found here was imported by the same user.
    const held = state.keys.find((key) => key.id === keyId);
    const balances =
      held?.balances ??
      new Map(Object.entries(firstBalances).map(([coin, free]) => [coin, { free, used: 0 }]));
    // Replaces the held key, with the new secret and alias but the same balances.
    state.keys = [
      ...state.keys.filter((key) => key !== held),
      { id: keyId, userId: user.id, exchange, apiKey, secret, alias, balances },
    ];
    // Only for an id without an account: a repeated import must not reset its wallet.
    if (!state.futures.has(keyId)) state.futures.set(keyId, openFuturesAccount(1000));
    return answer({ key_id: keyId });
  });

  calls.post('tradeServiceHost', '/key/set_alias', rules, ({ user, body }) => {
    const { key_id, alias } = body(record({ key_id: filledText, alias: text }));
    ownKey(user.id, key_id).alias = alias;
    return answer();
  });

  calls.post('tradeServiceHost', '/key/delete', rules, ({ user, body }) => {
    const gone = ownKey(user.id, body(readKeyId).key_id);
    state.keys = state.keys.filter((key) => key !== gone);
    return answer();
  });
}
