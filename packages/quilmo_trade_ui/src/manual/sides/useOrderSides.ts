import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useNumberFormat } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent } from 'react';
import type { BaseTradingProps } from '../../bots/create/BaseTradingProps';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { priceTapped } from '../../bots/events/botEvents';
import { type OrderFields, type SideContext, withFraction, withInput } from './orderFields';

type Form = Pick<BaseTradingProps, 'symbol' | 'balance'> & { tradeAPI: TradeAPIImpl };

export interface OrderSide {
  fields: OrderFields;
  setInput(input: Partial<Pick<OrderFields, 'price' | 'quantity'>>): void;
  setFraction(fraction: number): void;
}

/**
 * The inputs of a form that has a panel to buy and a panel to sell. A price tapped in the order
 * book fills both panels. They are emptied when the user selects another pair or exchange key.
 */
export const useOrderSides = ({ symbol, balance, tradeAPI }: Form, emptyVolume: string) => {
  const format = useNumberFormat();
  const empty: OrderFields = { price: '', quantity: '', volume: emptyVolume, fraction: 0 };
  const [sides, change] = useFormInputs({ pair: symbol.symbol, tradeAPI }, () => ({
    buy: { ...empty, volume: '0' },
    sell: { ...empty, volume: '0' },
  }));

  const sideOf = (name: 'buy' | 'sell'): OrderSide => {
    const context: SideContext = {
      isBuy: name === 'buy',
      baseBalance: balance.baseAvailable,
      quoteBalance: balance.quoteAvailable,
      basePrecision: symbol.amount ?? 4,
      format,
    };
    return {
      fields: sides[name],
      setInput: (input) => change({ [name]: withInput(sides[name], input, context) }),
      setFraction: (fraction) => change({ [name]: withFraction(sides[name], fraction, context) }),
    };
  };
  const buy = sideOf('buy');
  const sell = sideOf('sell');

  const fillPrice = useEffectEvent((price: string) => {
    buy.setInput({ price });
    sell.setInput({ price });
  });
  useEffect(() => {
    const subscription = priceTapped.events.subscribe(fillPrice);
    return () => subscription.unsubscribe();
  }, []);

  return { buy, sell, clear: () => change({ buy: empty, sell: empty }) };
};
