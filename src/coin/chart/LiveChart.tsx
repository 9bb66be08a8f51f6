import { type ComponentProps, useMemo } from 'react';
import { useTicker } from '../../markets/live/useTicker';
import { decimalsOfPrice } from './chartProps';
import { TradingViewComponent } from './TradingViewComponent';

/** Follows the price by itself, so that the screen around it is not drawn anew. */
export const LiveChart = (props: Omit<ComponentProps<typeof TradingViewComponent>, 'price'>) => {
  const { exchange, base, quote, pricePrecision } = props;
  const latest = useTicker(exchange, base, quote)?.latest;
  // Those of the pair's first price: with others, the chart would begin anew.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  const decimals = useMemo(() => decimalsOfPrice(latest), [exchange, base, quote, !latest]);
  return (
    <TradingViewComponent {...props} pricePrecision={pricePrecision ?? decimals} price={latest} />
  );
};
