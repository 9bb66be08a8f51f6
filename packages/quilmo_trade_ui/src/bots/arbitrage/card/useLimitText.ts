/*
 * Keeps one piece of state, the text on show with the recorded limit it came from, and lets two
 * sources write it: the order's own limit when that changes, and change events that carry the same
 * order id.
 */
import { type ExchangeOrder, formatPercent, unsignedPercent } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { currentLimit, gapLimitChanged } from '../gapLimit';

/** The bot's price gap limit as text: from the bot's record, or as the user has just changed it. */
export const useLimitText = (order: ExchangeOrder): string => {
  const limit = currentLimit(order);
  const recorded = limit && unsignedPercent(limit);
  const [shownLimit, setShownLimit] = useState({ recorded, text: recorded ?? UNKNOWN_FIGURE });
  // Comparing with the stored `recorded` makes this update run once per new value, so setting
  // state during rendering can't loop.
  if (recorded !== undefined && recorded !== shownLimit.recorded) {
    setShownLimit({ recorded, text: recorded });
  }

  const { id } = order;
  useEffect(() => {
    const subscription = gapLimitChanged.events.subscribe((payload) => {
      const { orderId, data } = JSON.parse(payload);
      if (orderId === id) setShownLimit((last) => ({ ...last, text: formatPercent(data) }));
    });
    return () => subscription.unsubscribe();
  }, [id]);
  return shownLimit.text;
};
