import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useDateFormatter } from '@kestrelvane/ui_base';
import { useContext, useMemo, useState } from 'react';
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

/** How a bot's balance has come about, up to this moment. */
export const GridProLineChart = ({
  orderType,
  orderId,
  earnCoin,
  tradeApi,
  ...bot
}: GridProLineChartProps) => {
  const dateFormatter = useDateFormatter();
  const visible = useContext(CardVisibleContext);
  const history = useBalanceHistory(tradeApi, orderType, orderId, bot.isRunning, visible);
  const isPriced = useContext(CardPricedContext);
  const [selected, setSelected] = useState<{ index: number; point: BalancePoint }>();
  const past = useMemo(
    () => history && pastPoints(history, bot.totalCost),
    [history, bot.totalCost],
  );
  if (!history || !past) {
    // Nothing moves on a card that can't be seen.
    return <View style={{ height: CHART_HEIGHT }}>{visible && <LoadingView />}</View>;
  }

  // Without a price the line ends with the last balance that is known.
  const line =
    isPriced || past.length < 2
      ? balancePoints(past, history.previous_history_trx, bot, Date.now())
      : past;
  const points = line.filter(({ balancePercent }) => !Number.isNaN(balancePercent));
  const last = points.at(-1);
  const middle = ((points[0]?.time_block ?? 0) + (last?.time_block ?? 0)) / 2;
  // The last point lives on with the price.
  const shown = selected?.index === points.length - 1 ? last : selected?.point;
  return (
    <View>
      <BalanceChart
        points={points}
        isRunning={bot.isRunning}
        timeLabel={({ time_block }) =>
          history.period_type === 30
            ? dateFormatter.month_day(time_block * 1000)
            : dateFormatter.hour_minute(time_block * 1000)
        }
        onSelect={(index) => {
          const point = points[index];
          if (point) setSelected({ index, point });
        }}
      />
      {shown && (
        <BalancePointBox
          point={shown}
          orderType={orderType}
          earnCoin={earnCoin}
          side={shown.time_block >= middle ? 'left' : 'right'}
          onClose={() => setSelected(undefined)}
        />
      )}
    </View>
  );
};
