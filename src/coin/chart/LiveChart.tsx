import type { ComponentProps } from 'react';
import { useTicker } from '../../markets/live/useTicker';
import { TradingViewComponent } from './TradingViewComponent';

/** Follows the price by itself, so that the screen around it is not drawn anew. */
export const LiveChart = (props: Omit<ComponentProps<typeof TradingViewComponent>, 'price'>) => {
  const ticker = useTicker(props.exchange, props.base, props.quote);
  return <TradingViewComponent {...props} price={ticker?.latest} />;
};
