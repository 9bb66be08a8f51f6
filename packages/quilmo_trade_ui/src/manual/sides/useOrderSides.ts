import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useNumberFormat } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent } from 'react';
import { DeviceEventEmitter } from 'react-native';
import type { BaseTradingProps } from '../../bots/create/BaseTradingProps';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { EventEmitterKey } from '../../bots/events/EventEmitterKey';
import { fillShare, type OrderFields, type SideTerms, typeFigure } from './orderFields';

type Form = Pick<BaseTradingProps, 'symbol' | 'balance'> & { tradeAPI: TradeAPIImpl };

/** One side as its panel shows and changes it. */
export interface OrderSide {
  fields: OrderFields;
  type(typed: Partial<Pick<OrderFields, 'price' | 'quantity'>>): void;
  fill(fraction: number): void;
}

/**
 * Both sides of a form with a price and a quantity each. Offers of the order book go to both. What
 * was typed for another pair or key says nothing here.
 */
export const useOrderSides = ({ symbol, balance, tradeAPI }: Form, emptyVolume: string) => {
  const format = useNumberFormat();
  const empty: OrderFields = { price: '', quantity: '', volume: emptyVolume, fraction: 0 };
  const [sides, change] = useFormInputs({ pair: symbol.symbol, tradeAPI }, () => ({
    buy: { ...empty, volume: '0' },
    sell: { ...empty, volume: '0' },
  }));

  const sideOf = (name: 'buy' | 'sell'): OrderSide => {
    const terms: SideTerms = {
      isBuy: name === 'buy',
      baseBalance: balance.baseAvailable,
      quoteBalance: balance.quoteAvailable,
      basePrecision: symbol.amount ?? 4,
      format,
    };
    return {
      fields: sides[name],
      type: (typed) => change({ [name]: typeFigure(sides[name], typed, terms) }),
      fill: (fraction) => change({ [name]: fillShare(sides[name], fraction, terms) }),
    };
  };
  const buy = sideOf('buy');
  const sell = sideOf('sell');

  const takePrice = useEffectEvent((price: unknown) => {
    if (typeof price !== 'string' || !price) return;
    buy.type({ price });
    sell.type({ price });
  });
  useEffect(() => {
    const listening = DeviceEventEmitter.addListener(EventEmitterKey.orderbook, takePrice);
    return () => listening.remove();
  }, []);

  return { buy, sell, clear: () => change({ buy: empty, sell: empty }) };
};
