/*
 * Returns a user's notification switches and changes one of them per call, directly on the user
 * object that the list route reads.
 */
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { flag, optional, record } from '../core/shapes';

const readChange = record({ bot_report: optional(flag), price_change: optional(flag) });

export function notificationSettings({ router }: Services): void {
  const rules = { access: 'account' } as const;

  router.get('pushHost', '/notification_setting/all/', rules, ({ user }) =>
    answer(user.notificationSettings),
  );
  router.post('pushHost', '/notification_setting/set/', rules, ({ user, body }) => {
    const { bot_report, price_change } = body(readChange);
    // The two sides are equal when both switches are missing or both are present, so exactly one
    // gets through.
    if ((bot_report === undefined) === (price_change === undefined)) {
      refuse(refusalCode.malformed, 'one switch is set at a time');
    }
    // The comparison with `undefined` lets a value that turns the switch off through as well.
    if (bot_report !== undefined) user.notificationSettings.bot_report = bot_report;
    if (price_change !== undefined) user.notificationSettings.price_change = price_change;
    return answer();
  });
}
