/*
 * Lets users set, list and delete price alarms, and compares the waiting alarms with the current
 * prices every second. An alarm enters `state.alarms` as pending and becomes sent when its price
 * is reached, which also stores a notification for its owner. Sent alarms stay in the list until
 * they are deleted.
 */
import { positiveAmount } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, number, oneOf, record } from '../core/shapes';
import { nextId } from '../ids';
import { findMarket, rateOf } from '../markets/prices';
import type { PriceAlarm } from '../state';

const readAlarm = record({
  exchange: filledText,
  base: filledText,
  quote: filledText,
  price: positiveAmount,
  direction: oneOf(0, 1),
});

const readId = record({ id: number });

/**
 * Leaves the owner's ID out of the rows that clients get.
 */
const toRow = ({ userId, ...alarm }: PriceAlarm) => alarm;

export function priceAlarms({ router, state, log, everySecond }: Services): void {
  const rules = { access: 'account' } as const;

  /**
   * Stores the message in the state, from which the simulated phone fetches it: browsers get no
   * push notifications.
   */
  const notify = ({ userId, exchange, base, quote, price }: PriceAlarm) => {
    const text = `${base}/${quote} (${exchange}) has reached ${price}`;
    state.notifications.push({ userId, text, data: { page: 'MyAlert' } });
    log(`notification: ${text}`);
  };

  everySecond(() => {
    for (const alarm of state.alarms) {
      if (alarm.status === 'sent') continue;
      const price = rateOf(state.prices, alarm.base, alarm.quote);
      // Direction 1 waits for a rise and 0 for a fall: at a target of 100, a price of 101 sets off
      // only the first. Equality sets off both.
      const isReached = alarm.direction === 1 ? price >= alarm.price : price <= alarm.price;
      if (!isReached) continue;
      // From the next second on, this status makes the loop skip the alarm, so it notifies once.
      alarm.status = 'sent';
      notify(alarm);
    }
  });

  router.post('pushHost', '/price_alarm/set_alarm/', rules, ({ user, body }) => {
    const { exchange, base, quote, direction, price } = body(readAlarm);
    // For an unknown base coin `rateOf` gives 0, which would set off an alarm for a fall at once.
    if (!findMarket(state.prices, exchange, base, quote)) {
      refuse(refusalCode.malformed, `${exchange} doesn't list ${base}/${quote}`);
    }
    state.alarms.push({
      id: Number(nextId(state)),
      userId: user.id,
      exchange,
      base,
      quote,
      price,
      direction,
      status: 'pending',
      create_time: Math.floor(Date.now() / 1000),
    });
    return answer();
  });

  for (const status of ['pending', 'sent'] as const) {
    // `filter` makes a new array, so `reverse` shows the latest alarms first without changing the
    // order in the state.
    router.get('pushHost', `/price_alarm/list_${status}_alarm/`, rules, ({ user, query }) =>
      answer(
        state.alarms
          .filter(
            (alarm) =>
              alarm.userId === user.id &&
              alarm.status === status &&
              (['exchange', 'base', 'quote'] as const).every((name) =>
                matchesFilter(query.get(name), alarm[name]),
              ),
          )
          .map(toRow)
          .reverse(),
      ),
    );
  }

  router.post('pushHost', '/price_alarm/delete_alarm/', rules, ({ user, body }) => {
    const { id } = body(readId);
    // An alarm goes only if both its ID and its owner match. Otherwise the list keeps its content,
    // and the call still succeeds.
    state.alarms = state.alarms.filter((alarm) => alarm.id !== id || alarm.userId !== user.id);
    return answer();
  });

  router.get('legacyPush', '/push/query_price_alarm_push', { access: 'open' }, () =>
    answer(state.legacyAlarms),
  );
}
