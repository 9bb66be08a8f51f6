import { type ExchangeOrder, SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { currentLimit, fsa_price_gap_change_success } from '../priceGap';

const percentText = (percent: SafeDecimal) => unsignedPercent(percent);

/** The price gap that a bot waits for: as its record says, or as the user has just changed it. */
export const useLimitText = (order: ExchangeOrder): string => {
  const limit = currentLimit(order);
  const recorded = limit && percentText(limit);
  const [held, setHeld] = useState({ recorded, text: recorded ?? UNKNOWN_FIGURE });
  if (recorded !== undefined && recorded !== held.recorded) {
    setHeld({ recorded, text: recorded });
  }

  const { id } = order;
  useEffect(() => {
    const changes = DeviceEventEmitter.addListener(
      fsa_price_gap_change_success,
      (payload: string) => {
        const { orderId, data } = JSON.parse(payload);
        if (orderId !== id) return;
        setHeld((last) => ({ ...last, text: percentText(SafeDecimal.mul(data, 100)) }));
      },
    );
    return () => changes.remove();
  }, [id]);
  return held.text;
};
