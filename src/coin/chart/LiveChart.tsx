import { type ComponentProps, useMemo } from 'react';
import { useTicker } from '../../markets/live/useTicker';
import { decimalsOfPrice } from './chartProps';
import { TradingViewComponent } from './TradingViewComponent';

/**
 * The candle chart with the live price. Subscribes to the price itself, so that new prices don't
 * re-render the whole screen.
 */
export const LiveChart = (props: Omit<ComponentProps<typeof TradingViewComponent>, 'price'>) => {
  const { exchange, base, quote, pricePrecision } = props;
  const latest = useTicker(exchange, base, quote)?.latest;
  // Computed from the pair's first price only, because new decimals would restart the chart.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  const decimals = useMemo(() => decimalsOfPrice(latest), [exchange, base, quote, !latest]);
  return (
    <TradingViewComponent {...props} pricePrecision={pricePrecision ?? decimals} price={latest} />
  );
};
