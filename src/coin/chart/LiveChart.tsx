import type { ComponentProps } from 'react';
import { useTicker } from '../../markets/live/useTicker';
import { TradingViewComponent } from './TradingViewComponent';

/**
 * The candle chart with the live price. Subscribes to the price itself, so that new prices don't
 * re-render the whole screen.
 */
export const LiveChart = (props: Omit<ComponentProps<typeof TradingViewComponent>, 'price'>) => {
  const { exchange, base, quote } = props;
  return <TradingViewComponent {...props} price={useTicker(exchange, base, quote)?.latest} />;
};
