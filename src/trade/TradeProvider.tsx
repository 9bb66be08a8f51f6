import type { TradeAvailableBalance } from '@kestrelvane/quilmo_trade_ui';
import type { Ticker } from '@kestrelvane/trade_lib';
import { createContext, type PropsWithChildren, useContext, useState } from 'react';
import { useAvailableBalance } from '../keys/balances/useAvailableBalance';
import { useBalanceNotice } from '../keys/balances/useBalanceNotice';
import { useTicker } from '../markets/live/useTicker';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';

const TickerContext = createContext<Ticker | undefined>(undefined);
const BalanceContext = createContext<TradeAvailableBalance | undefined>(undefined);
const BalanceNoticeContext = createContext<string | undefined>(undefined);

/**
 * Returns the live price of the selected pair; undefined until the first price arrives, and outside
 * the Trade tab.
 */
export const useTradeTicker = () => useContext(TickerContext);

/**
 * Returns the selected key's balance of both coins of the pair; undefined while loading, and
 * outside the Trade tab.
 */
export const useBalance = () => useContext(BalanceContext);

/** Returns the text that marks the balance of `useBalance` as old; undefined while it is current. */
export const useTradeBalanceNotice = () => useContext(BalanceNoticeContext);

export const TradeProvider = ({ children }: PropsWithChildren) => {
  const selected = useTradeSelectedInfo();
  const { base, quote } = selected?.symbol ?? {};
  // An expired key never gets a balance again. The forms say that it has expired.
  const balanceNotice = useBalanceNotice(selected?.keyInfo.isExpired ? undefined : selected);
  return (
    <TickerContext value={useTicker(selected?.keyInfo.exchange, base, quote)}>
      <BalanceContext value={useAvailableBalance(selected)}>
        <BalanceNoticeContext value={balanceNotice}>{children}</BalanceNoticeContext>
      </BalanceContext>
    </TickerContext>
  );
};

interface TickerPauseProps extends PropsWithChildren {
  isPaused: boolean;
}

/**
 * Passes live prices on to its children, except while paused: then they keep the last price, so
 * that hidden views don't re-render for each new one. Another key or pair still updates them.
 */
export const TickerPause = ({ isPaused, children }: TickerPauseProps) => {
  const selected = useTradeSelectedInfo();
  const ticker = useTradeTicker();
  const selection = selected && `${selected.keyInfo.key_id} ${selected.symbol.symbol}`;
  const [shown, setShown] = useState({ selection, ticker });
  const isOtherSelection = shown.selection !== selection;
  const hasChanged = isOtherSelection || shown.ticker !== ticker;
  const mayUpdate = !isPaused || !shown.ticker || isOtherSelection;
  if (hasChanged && mayUpdate) setShown({ selection, ticker });
  return <TickerContext value={shown.ticker}>{children}</TickerContext>;
};
