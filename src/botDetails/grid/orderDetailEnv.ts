import type { ExchangeOrder, Ticker } from '@kestrelvane/trade_lib';
import { useIsFocused } from '@react-navigation/native';
import { createContext, useContext, useRef } from 'react';
import type { NamedSymbol } from '../../markets/symbols/useExchangeSymbol';

/** The data that the three tabs of a grid bot's details share. */
export interface OrderDetailEnv {
  /** The latest price of the bot's pair; undefined until the first live one arrives. */
  ticker?: Ticker;
  /** The bot with its profit at the ticker's price. */
  orderInfo: ExchangeOrder;
  symbolInfo?: NamedSymbol;
}

export const OrderDetailEnvContext = createContext<OrderDetailEnv | undefined>(undefined);

/**
 * Returns the data that the tabs share. A hidden tab keeps its last data and ignores new prices.
 */
export const useOrderDetailEnv = (): OrderDetailEnv => {
  const env = useContext(OrderDetailEnvContext);
  const isFocused = useIsFocused();
  const lastVisible = useRef(env);
  if (isFocused) lastVisible.current = env;
  if (!lastVisible.current) throw new Error('A tab of the grid details stands outside them');
  return lastVisible.current;
};
