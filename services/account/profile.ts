/*
 * Answers small requests about a user: the caller's country, the nickname, the invitation link and
 * the reward balance. Only the change of nickname writes to the shared state; the others build
 * their reply from what is there.
 */
import { pathOf } from '../core/hosts';
import { answer, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';

const NICKNAME_TAKEN = -1008;
const NICKNAME_REFUSED = -1020;

/** Names that would let a user pass for the operator. */
const refusedName = /admin|official|support|kestrelvane/i;

/**
 * With this rate, 1000 reward tokens are shown as about 52 dollars.
 */
const DOLLARS_FOR_REWARD_TOKEN = 0.052;

export function profile({ router, state }: Services): void {
  const plainCall = { access: 'account', commonParameters: false } as const;

  router.get('accountServiceHost', '/iploc', { access: 'open' }, () =>
    answer({ country_code: state.callerCountry }),
  );

  router.post('accountServiceHost', '/user/update_nickname', plainCall, ({ user, body }) => {
    const { nickname } = body(record({ nickname: filledText }));
    // The pattern matches anywhere in the name and in any case, so "MyAdmin2" is refused too.
    if (refusedName.test(nickname)) refuse(NICKNAME_REFUSED, 'the name has sensitive words');
    const sameName = nickname.toLowerCase();
    // The user's own entry is left out, so that "ann" can become "Ann".
    if (state.users.some((each) => each !== user && each.nickname.toLowerCase() === sameName)) {
      refuse(NICKNAME_TAKEN, 'the name is taken');
    }
    user.nickname = nickname;
    return answer();
  });

  router.get('tradeServiceHost', '/share_grid/invite_info', plainCall, ({ user, headers }) =>
    answer({ share_link: `http://${headers.host}${pathOf('webHost')}/invite/${user.id}` }),
  );

  router.get('tradeServiceHost', '/share_grid/kvb_total', { access: 'account' }, ({ user }) =>
    // `availabe` is misspelled on purpose: clients read this name.
    answer({ availabe: user.rewardTokens, in_usd: user.rewardTokens * DOLLARS_FOR_REWARD_TOKEN }),
  );
}
