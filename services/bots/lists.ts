/*
 * Lists and counts a user's bots. The routes share `findBots`, which filters by the query and
 * sorts the newest first, so lists and counts agree on what matches. The `/orders/` lists page by
 * the id of the last bot sent, whereas `/order/basic_infos` uses plain page numbers. Besides real
 * bots, the state can hold injected records, which the token-paged lists put in front of their
 * first page.
 */
import { matchesFilter } from '../core/matchesFilter';
import { answer } from '../core/reply';
import type { Services } from '../core/services';
import type { ServicesState } from '../state';
import type { Bot } from './bot';
import { clientClockOf } from './botContext';
import { botRecord } from './record';

const PAGE_SIZE = 20;

/** Whether a bot is listed as running. A stopped bot that the user may start again still is. */
const countsAsRunning = ({ stage, ending }: Bot): boolean =>
  stage !== 'ended' || ending?.canRetry === true;

/** Finds the bots that pass the query's filters, the newest first. */
function findBots(
  state: ServicesState,
  userId: string,
  query: URLSearchParams,
  type?: string,
): Bot[] {
  // A type in the path overrides the query. The value may name several types separated by commas;
  // without one, bots of all types pass.
  const types = type ?? query.get('kv_order_types') ?? query.get('kv_order_type');
  // `filter` returns a new array, so the sort that follows leaves the order of `state.bots` alone.
  return state.bots
    .filter(
      (bot) =>
        bot.userId === userId &&
        (!types || types.split(',').includes(bot.type)) &&
        matchesFilter(query.get('exchange'), bot.exchange) &&
        matchesFilter(query.get('key_id'), bot.keyId) &&
        matchesFilter(query.get('base'), bot.base) &&
        matchesFilter(query.get('quote'), bot.quote) &&
        matchesFilter(query.get('copy_type'), bot.copyType) &&
        matchesFilter(query.get('status'), countsAsRunning(bot) ? 'running' : 'finished'),
    )
    .sort((one, other) => other.createdAt - one.createdAt);
}

export function botLists({ router, state }: Services): void {
  const rules = { access: 'account' } as const;

  /**
   * Returns one page of a list of bots. The page token is the id of the last bot on the previous
   * page, so that new and stopped bots don't shift the pages.
   */
  const page = (userId: string, query: URLSearchParams, type?: string) => {
    const bots = findBots(state, userId, query, type);
    const token = query.get('page_token');
    // Searches all bots rather than the filtered ones, because the last bot sent may have stopped
    // matching, for example by ending while the client pages through running bots.
    const last = state.bots.find(({ id }) => id === token);
    const isNewer = ({ createdAt }: Bot) => !!last && createdAt > last.createdAt;
    // If the last bot still matches, the page starts right after it. Otherwise the page skips the
    // bots that are newer than it: if 19 of them remain, it starts at index 19. Without a token,
    // or with an unknown one, no bot counts as newer and the page starts at 0.
    const start =
      last && bots.includes(last) ? bots.indexOf(last) + 1 : bots.filter(isNewer).length;
    const pageBots = bots.slice(start, start + PAGE_SIZE);
    const records: unknown[] = pageBots.map((bot) => botRecord(bot, clientClockOf(state)));
    // Injected records come on top of the 20 bots of a page, and the query's filters don't apply
    // to them.
    const ownInjectedBots = state.injectedBots.filter((injected) => injected.userId === userId);
    const injectedBots = start === 0 ? ownInjectedBots : [];
    // With 45 bots, the pages start at 0, 20 and 40. The first two return the id of their last
    // bot, and the third returns null because 60 exceeds 45.
    return answer({
      results: [...injectedBots.map(({ record }) => record), ...records],
      next_page_token: start + PAGE_SIZE < bots.length ? (pageBots.at(-1)?.id ?? null) : null,
    });
  };

  router.get('tradeServiceHost', '/orders/v2/', rules, ({ user, query }) => page(user.id, query));
  router.get('tradeServiceHost', '/orders/', rules, ({ user, query }) => page(user.id, query));
  router.get('tradeServiceHost', '/orders/:type/', rules, (call) =>
    page(call.user.id, call.query, call.parameter('type')),
  );

  router.get('tradeServiceHost', '/order/basic_infos', rules, ({ user, query }) => {
    const size = Number(query.get('pgnm') || PAGE_SIZE);
    // Pages count from 0, and a missing `pgno` means the first one.
    const start = Number(query.get('pgno')) * size;
    const bots = findBots(state, user.id, query).slice(start, start + size);
    return answer(bots.map((bot) => botRecord(bot, clientClockOf(state))));
  });
  router.get('tradeServiceHost', '/order/order_count', rules, ({ user, query }) =>
    answer({ total: findBots(state, user.id, query).length }),
  );
  router.get('tradeServiceHost', '/orders/statistical/quantity/', rules, ({ user }) => {
    const counts = new Map<string, number>();
    // Uses a fixed query, so the caller's own filters have no effect. Stopped bots that can be
    // retried are counted as well.
    for (const { type } of findBots(state, user.id, new URLSearchParams('status=running'))) {
      counts.set(type, (counts.get(type) ?? 0) + 1);
    }
    return answer([...counts].map(([kv_order_type, num]) => ({ kv_order_type, num })));
  });
}
