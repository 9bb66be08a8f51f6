import type { TradeAvailableBalance } from '@kestrelvane/quilmo_trade_ui';
import type { Ticker } from '@kestrelvane/trade_lib';
import { createContext, type PropsWithChildren, useContext } from 'react';

const TickerContext = createContext<Ticker | undefined>(undefined);
const BalanceContext = createContext<TradeAvailableBalance | undefined>(undefined);

/** The live price of the selected pair; unset until it is known, and outside the Trade tab. */
export const useTradeTicker = () => useContext(TickerContext);

/** What the selected key can spend on the pair; unset until it is known, and outside the Trade tab. */
export const useBalance = () => useContext(BalanceContext);

/** Shares what all pages of the Trade tab read of the selected key and pair. */
export const TradeProvider = ({ children }: PropsWithChildren) => (
  <TickerContext value={undefined}>
    <BalanceContext value={undefined}>{children}</BalanceContext>
  </TickerContext>
);
