/*
 * Holds the card items whose values depend on the current time. Both read the shared clock hook
 * and subtract the start of the order from it, so they are kept as small components that take the
 * time themselves instead of receiving it from the card.
 */
import { type ExchangeOrder, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { evenAnnualPercent } from '../../card/annualizedReturn';
import { useNow } from '../../card/cardClock';
import { durationText } from '../../card/duration';
import { OrderCardInfoItem } from '../../card/OrderCardInfoItem';

interface TickingItemProps {
  title: string;
  order: ExchangeOrder;
}

/** How long the bot has been running. */
export const OrderCardInterval = ({ title, order }: TickingItemProps) => {
  const $st = useStr();
  const now = useNow();
  return (
    <OrderCardInfoItem
      title={title}
      value={durationText(now - order.timestamp, $st)}
      alignItemsValue="flex-start"
    />
  );
};

/** The return per year, extrapolated from the time that the bot has been running. */
export const OrderCardAnnualProfit = ({
  title,
  order,
  gridProfitPercent,
}: TickingItemProps & { gridProfitPercent: number }) => {
  const now = useNow();
  // The second argument is the elapsed time, not the start, so the result changes as the clock
  // moves on even while the profit stays the same.
  const percent = evenAnnualPercent(gridProfitPercent, now - order.timestamp);
  return (
    <OrderCardInfoItem
      title={title}
      value={`${NumberCommonUtils.formatterDecimalToStr(percent, 2)}%`}
      alignItemsValue="flex-end"
    />
  );
};
