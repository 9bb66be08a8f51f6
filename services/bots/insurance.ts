import { decimalText, sumOf } from '../core/amounts';
import { answer } from '../core/reply';
import type { Services } from '../core/services';

/** Users who have invested this much in arbitrage bots join the insurance fund automatically. */
const AUTO_JOIN = 50_000;

/** Serves the insurance fund, which covers losses of arbitrage bots. */
export function insurance({ router, state }: Services): void {
  const rules = { access: 'bearer' } as const;
  const statusOf = (userId: string) => {
    const bots = state.bots.filter((bot) => bot.userId === userId && bot.type === 'fsa');
    const invested = sumOf(bots, ({ strategy }) => strategy.invested());
    return {
      is_joined: state.insured.has(userId) || invested >= AUTO_JOIN,
      accumulative_investment: decimalText(invested),
      auto_join_investment: decimalText(AUTO_JOIN),
    };
  };
  router.get('tradeServiceHost', '/orders/insurance_fund/', rules, ({ user }) =>
    answer(statusOf(user.id)),
  );
  router.post('tradeServiceHost', '/orders/insurance_fund/join/', rules, ({ user }) => {
    state.insured.add(user.id);
    return answer(statusOf(user.id));
  });
}
