import { liveTicker } from '@kestrelvane/trade_lib';
import type { ComponentProps } from 'react';
import { useTicker } from '../../markets/live/useTicker';
import { TradingViewComponent } from './TradingViewComponent';

/**
 * The candle chart with the live price. Subscribes to the price itself, so that new prices don't
 * re-render the whole screen.
 */
export const LiveChart = (props: Omit<ComponentProps<typeof TradingViewComponent>, 'price'>) => {
  const { exchange, base, quote } = props;
  const ticker = useTicker(exchange, base, quote);
  // The chart adds the price to the newest candle, where one from days ago would look like a crash.
  return <TradingViewComponent {...props} price={liveTicker(ticker)?.latest} />;
};
