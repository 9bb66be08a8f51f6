/*
 * Keeps a list of favourite pairs for each user in `state.favourites`, with routes to read, extend
 * and shorten it. Both changes build a new list through `withoutPair` and store it under the
 * user's id.
 */
import { answer } from './core/reply';
import type { Services } from './core/services';
import { readPair } from './markets/readPair';
import type { FavouritePair } from './state';

const withoutPair = (pairs: readonly FavouritePair[], pair: FavouritePair): FavouritePair[] =>
  pairs.filter(
    ({ exchange, base, quote }) =>
      exchange !== pair.exchange || base !== pair.base || quote !== pair.quote,
  );

export function favourites({ router, state }: Services): void {
  const pairsOf = (userId: string) => state.favourites.get(userId) ?? [];
  const rules = { access: 'account' } as const;

  router.post('tradeServiceHost', '/user/collect/list', rules, ({ user }) =>
    answer(pairsOf(user.id)),
  );
  router.post('tradeServiceHost', '/user/collect/add', rules, ({ user, body }) => {
    const pair = body(readPair);
    // Removing the pair first prevents duplicates. Adding A to [A, B] gives [B, A], so a repeated
    // pair moves to the end.
    state.favourites.set(user.id, [...withoutPair(pairsOf(user.id), pair), pair]);
    return answer();
  });
  router.post('tradeServiceHost', '/user/collect/cancel', rules, ({ user, body }) => {
    state.favourites.set(user.id, withoutPair(pairsOf(user.id), body(readPair)));
    return answer();
  });
}
