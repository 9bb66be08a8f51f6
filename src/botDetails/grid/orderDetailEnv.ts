import type { ExchangeOrder, Ticker } from '@kestrelvane/trade_lib';
import { createContext, useContext } from 'react';
import type { NamedSymbol } from '../../markets/symbols/useExchangeSymbol';

/** What the three tabs of a grid's details share. */
export interface OrderDetailEnv {
  /** Absent until the pair's first price. */
  ticker?: Ticker;
  /** The bot, valued at that price. */
  orderInfo: ExchangeOrder;
  symbolInfo?: NamedSymbol;
}

export const OrderDetailEnvContext = createContext<OrderDetailEnv | undefined>(undefined);

export const useOrderDetailEnv = (): OrderDetailEnv => {
  const env = useContext(OrderDetailEnvContext);
  if (!env) throw new Error('A tab of the grid details stands outside them');
  return env;
};
