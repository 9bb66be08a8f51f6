import type { ExchangeOrder, Ticker } from '@kestrelvane/trade_lib';
import { useIsFocused } from '@react-navigation/native';
import { createContext, useContext, useRef } from 'react';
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

/** For one of the tabs; one that can't be seen stays as it is, however prices move. */
export const useOrderDetailEnv = (): OrderDetailEnv => {
  const env = useContext(OrderDetailEnvContext);
  const isFocused = useIsFocused();
  const lastVisible = useRef(env);
  if (isFocused) lastVisible.current = env;
  if (!lastVisible.current) throw new Error('A tab of the grid details stands outside them');
  return lastVisible.current;
};
