/*
 * Keeps the exchange keys of users and the things that depend on them. An import decrypts and
 * checks the secret, then adds a key or replaces the one imported before, under the same id. Bots,
 * trading tokens and futures accounts refer to a key by this id, so replacing a key removes its
 * tokens, and deleting one also begins to close its bots.
 */
import { createHash } from 'node:crypto';
import { beginClosing } from '../bots/bot';
import { notifyOwner } from '../bots/botContext';
import { balancesWith } from '../coinBalances';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record, text } from '../core/shapes';
import { fitsExchange } from '../exchangeRules';
import { openFuturesAccount } from '../futures/account';
import { seedListings } from '../seed/exchanges';

const UNKNOWN_KEY = -3;
const WRONG_FORMAT = -99;

const readUpload = record({ exchange: filledText, alias: text, secret: filledText });
const readKeyId = record({ key_id: filledText });

/** The balances of a newly imported key. */
const firstBalances = { USDT: 1000, BTC: 0.01 };

export function keyVault({ router, state, pushes, uploadKey }: Services): void {
  const rules = { access: 'account' } as const;
  // Returns the stored object itself, so a change to it changes the state. A key of another user
  // is refused like a missing one.
  const findOwnKey = (userId: string, keyId: string) =>
    state.keys.find((key) => key.userId === userId && key.id === keyId) ??
    refuse(UNKNOWN_KEY, 'the vault holds no such key');

  // Tokens are stored by their own text, so all of them must be searched for the key's id. A Map
  // allows deleting entries during the loop.
  const deleteTradingTokens = (id: string) => {
    for (const [token, { keyId }] of state.tradingTokens) {
      if (keyId === id) state.tradingTokens.delete(token);
    }
  };

  router.get('tradeServiceHost', '/key/get_all', rules, ({ user }) =>
    answer(
      state.keys
        .filter(({ userId }) => userId === user.id)
        .map(({ exchange, id, alias }) => ({ exchange, key_id: id, alias })),
    ),
  );

  router.post('tradeServiceHost', '/key/save', rules, ({ user, body }) => {
    const { exchange, alias, secret: encrypted } = body(readUpload);
    if (!Object.hasOwn(seedListings, exchange)) {
      refuse(refusalCode.malformed, `there is no exchange ${exchange}`);
    }
    const decrypted = uploadKey.decrypt(encrypted);
    if (decrypted === undefined) {
      refuse(WRONG_FORMAT, 'secret was not encrypted with the public key of this server');
    }
    // "a|||b|||c" gives the extra field "c", and "a|||b" leaves it undefined. A fourth part lands
    // in others and is refused.
    const [apiKey, secret, extra, ...others] = decrypted.split('|||');
    if (!apiKey || !secret || others.length > 0) {
      refuse(WRONG_FORMAT, 'secret must hold key, secret and at most one extra field');
    }
    // Whether a third field belongs to a key depends on the exchange. The message follows from
    // what was sent: with a field it says "no", without one it says "a".
    if (!fitsExchange(exchange, extra)) {
      refuse(WRONG_FORMAT, `a key of ${exchange} has ${extra ? 'no' : 'a'} third field`);
    }
    // Find a key that was imported before: a repeated import must not add a second key.
    const existing = state.keys.find(
      (key) => key.userId === user.id && key.exchange === exchange && key.apiKey === apiKey,
    );
    const hash = createHash('sha256').update(`${user.id} ${exchange} ${apiKey}`).digest('hex');
    // An id given before is kept, so that bots and the futures account stay connected to the key.
    const id = existing?.id ?? `key-${hash.slice(0, 16)}`;
    const balances = existing?.balances ?? balancesWith(firstBalances);
    // Replaces the existing key in one assignment. The new secret and extra field take effect, the
    // balances stay, and an empty alias keeps the earlier one.
    state.keys = [
      ...state.keys.filter((key) => key !== existing),
      {
        id,
        userId: user.id,
        exchange,
        apiKey,
        secret,
        extra,
        alias: alias || existing?.alias || '',
        balances,
      },
    ];
    // Delete the older trading tokens: they would still sign with the old secret.
    deleteTradingTokens(id);
    // An account that exists under this id is kept with its wallet; only a new id starts with
    // 1000.
    if (!state.futures.has(id)) state.futures.set(id, openFuturesAccount(1000));
    return answer({ key_id: id });
  });

  router.post('tradeServiceHost', '/key/set_alias', rules, ({ user, body }) => {
    const { key_id, alias } = body(record({ key_id: filledText, alias: text }));
    findOwnKey(user.id, key_id).alias = alias;
    return answer();
  });

  router.post('tradeServiceHost', '/key/delete', rules, ({ user, body }) => {
    // Refuses an unknown key before anything is changed.
    const deleted = findOwnKey(user.id, body(readKeyId).key_id);
    for (const bot of state.bots) {
      // Bots that are closing or have ended keep the reason they already have, and their owner
      // gets no second message.
      if (bot.keyId !== deleted.id || bot.stage === 'closing' || bot.stage === 'ended') continue;
      beginClosing(bot, { reason: 'user_cancel', status: 'canceled', convert: false });
      // Comes after beginClosing, so that the owner is told about the bot in its new stage.
      notifyOwner(state, pushes, bot);
    }
    deleteTradingTokens(deleted.id);
    state.keys = state.keys.filter((key) => key !== deleted);
    return answer();
  });
}
