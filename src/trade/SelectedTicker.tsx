import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { TickerView } from './TickerView';
import { useTradeTicker } from './TradeProvider';

/**
 * The price of the selected pair, in a component of its own so that a new price re-renders nothing
 * else.
 */
export const SelectedTicker = () => {
  const selected = useTradeSelectedInfo();
  const ticker = useTradeTicker();
  return (
    selected && (
      <TickerView exchange={selected.keyInfo.exchange} symbol={selected.symbol} ticker={ticker} />
    )
  );
};
