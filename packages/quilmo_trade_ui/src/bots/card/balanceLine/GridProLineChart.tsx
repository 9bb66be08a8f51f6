import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useDateFormatter } from '@kestrelvane/ui_base';
import { useCallback, useContext, useDeferredValue, useMemo, useState } from 'react';
import { View } from 'react-native';
import { LoadingView } from '../../../kit/feedback/LoadingView';
import { CardVisibleContext } from '../cardClock';
import { CardPricedContext } from '../cardPriced';
import type { OrderCardProps } from '../OrderCardProps';
import { BalanceChart, CHART_HEIGHT } from './BalanceChart';
import { BalancePointBox } from './BalancePointBox';
import { type BalanceNow, type BalancePoint, balancePoints, pastPoints } from './balancePoints';
import { useBalanceHistory } from './useBalanceHistory';

interface GridProLineChartProps extends BalanceNow, Pick<OrderCardProps, 'tradeApi'> {
  orderType: ExchangeOrderType;
  orderId: string;
  earnCoin: string;
}

/** The chart of a bot's balance, from its history to the current value. */
export const GridProLineChart = ({
  orderType,
  orderId,
  earnCoin,
  tradeApi,
  isRunning,
  timestamp,
  closeTimestamp,
  trx_24h,
  trx_history,
  totalCost,
  totalProfit,
}: GridProLineChartProps) => {
  const dateFormatter = useDateFormatter();
  const visible = useContext(CardVisibleContext);
  const history = useBalanceHistory(
    tradeApi,
    { orderType, orderId, isRunning },
    { enabled: visible },
  );
  const isPriced = useContext(CardPricedContext);
  const [selected, setSelected] = useState<{ index: number; point: BalancePoint }>();
  const past = useMemo(() => history && pastPoints(history, totalCost), [history, totalCost]);
  // Renders the chart after the other values of the card, because rendering both at once would take
  // longer than a frame.
  const drawnProfit = useDeferredValue(totalProfit);
  const points = useMemo(() => {
    if (!history || !past) return [];
    const bot = {
      isRunning,
      timestamp,
      closeTimestamp,
      trx_24h,
      trx_history,
      totalCost,
      totalProfit: drawnProfit,
    };
    // Without a price, the present balance is unknown: the line ends at the last point of the
    // history.
    const line = isPriced
      ? balancePoints(past, history.previous_history_trx, bot, Date.now())
      : past;
    return line.filter(({ balancePercent }) => !Number.isNaN(balancePercent));
  }, [
    history,
    past,
    isPriced,
    isRunning,
    timestamp,
    closeTimestamp,
    trx_24h,
    trx_history,
    totalCost,
    drawnProfit,
  ]);
  const isMonth = history?.period_type === 30;
  const timeLabel = useCallback(
    ({ time_block }: BalancePoint) =>
      isMonth
        ? dateFormatter.month_day(time_block * 1000)
        : dateFormatter.hour_minute(time_block * 1000),
    [isMonth, dateFormatter],
  );
  const select = useCallback(
    (index: number) => {
      const point = points[index];
      if (point) setSelected({ index, point });
    },
    [points],
  );
  if (!history) {
    // While the history loads, only a visible card shows a spinner.
    return <View style={{ height: CHART_HEIGHT }}>{visible && <LoadingView />}</View>;
  }

  const last = points.at(-1);
  const middle = ((points[0]?.time_block ?? 0) + (last?.time_block ?? 0)) / 2;
  // The last point of the chart changes with the price. If the user has selected it, show its
  // latest values.
  const selectedPoint = selected?.index === points.length - 1 ? last : selected?.point;
  return (
    <View>
      <BalanceChart points={points} isRunning={isRunning} timeLabel={timeLabel} onSelect={select} />
      {selectedPoint && (
        <BalancePointBox
          point={selectedPoint}
          orderType={orderType}
          earnCoin={earnCoin}
          side={selectedPoint.time_block >= middle ? 'left' : 'right'}
          onClose={() => setSelected(undefined)}
        />
      )}
    </View>
  );
};
