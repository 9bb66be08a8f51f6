import type { ComponentProps } from 'react';
import { usePriceNotice } from '../../markets/live/usePriceNotice';
import { useTicker } from '../../markets/live/useTicker';
import { useAppSelector } from '../../store/useAppSelector';
import { TickerInfoView } from './TickerInfoView';

interface LiveTickerInfoProps
  extends Omit<ComponentProps<typeof TickerInfoView>, 'ticker' | 'tickerPriceType' | 'notice'> {
  exchange: string;
  base: string;
}

/**
 * The pair's live price and its details. Subscribes to the price itself, so that new prices don't
 * re-render the whole screen.
 */
export const LiveTickerInfo = ({ exchange, base, ...props }: LiveTickerInfoProps) => {
  const ticker = useTicker(exchange, base, props.quote);
  const tickerPriceType = useAppSelector((state) => state.tickerPriceType);
  const notice = usePriceNotice([ticker]);
  return (
    <TickerInfoView {...props} ticker={ticker} tickerPriceType={tickerPriceType} notice={notice} />
  );
};
