import type { TradeAvailableBalance } from '@kestrelvane/quilmo_trade_ui';
import type { Ticker } from '@kestrelvane/trade_lib';
import { createContext, type PropsWithChildren, useContext, useState } from 'react';
import { useAvailableBalance } from '../keys/useAvailableBalance';
import { useTicker } from '../markets/live/useTicker';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';

const TickerContext = createContext<Ticker | undefined>(undefined);
const BalanceContext = createContext<TradeAvailableBalance | undefined>(undefined);

/** The live price of the selected pair; unset until it is known, and outside the Trade tab. */
export const useTradeTicker = () => useContext(TickerContext);

/** What the selected key can spend on the pair; unset until it is known, and outside the Trade tab. */
export const useBalance = () => useContext(BalanceContext);

/** Shares what all pages of the Trade tab read of the selected key and pair. */
export const TradeProvider = ({ children }: PropsWithChildren) => {
  const selected = useTradeSelectedInfo();
  const { base, quote } = selected?.symbol ?? {};
  return (
    <TickerContext value={useTicker(selected?.keyInfo.exchange, base, quote)}>
      <BalanceContext value={useAvailableBalance(selected)}>{children}</BalanceContext>
    </TickerContext>
  );
};

interface TickerPauseProps extends PropsWithChildren {
  isPaused: boolean;
}

/** Spares what nobody sees the work of following the price. A change of key or pair gets through. */
export const TickerPause = ({ isPaused, children }: TickerPauseProps) => {
  const selected = useTradeSelectedInfo();
  const ticker = useTradeTicker();
  const selection = selected && `${selected.keyInfo.key_id} ${selected.symbol.symbol}`;
  const [shown, setShown] = useState({ selection, ticker });
  const isOutdated = !isPaused || !shown.ticker || shown.selection !== selection;
  if (isOutdated && (shown.ticker !== ticker || shown.selection !== selection)) {
    setShown({ selection, ticker });
  }
  return <TickerContext value={shown.ticker}>{children}</TickerContext>;
};
