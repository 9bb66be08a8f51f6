/*
 * Shows the parameters and progress of a TWAP bot from the record in the route, with its trades in
 * a list below, loaded through the API of the bot's key. The record counts investment in the coin
 * the bot spends and traded in the coin it receives, so the side of the bot decides the coin
 * names, the labels and how the average price is computed. The hooks stand before the early
 * return, because React needs the same hooks in every render.
 */
import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderSide,
  formatPercent,
  fractionOf,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { DateFormatter, type Str, useStn, useStr, useTheme } from '@kestrelvane/ui_base';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { useDataProviderByKeyId } from '../../keys/useDataProvider';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { PlanHeader } from './PlanHeader';
import { TimePriceQuantityListView } from './TimePriceQuantityListView';
import { usePlanOrders } from './usePlanOrders';
import { useTradeRows } from './useTradeRows';

const { toNormalPrice } = NumberCommonUtils;

/** Formats a duration without units that are zero: "2 h30 m". */
export const periodText = (seconds: number, $st: Str): string => {
  // The duration comes in seconds, while the formatter takes milliseconds.
  const { day, hour, minute, second } = DateFormatter.getFormatTimeLasting(seconds * 1000);
  const parts = [
    [day, 'grid_order_lasting_day'],
    [hour, 'grid_order_lasting_hour'],
    [minute, 'grid_order_lasting_minute'],
    [second, 'grid_order_lasting_second'],
  ] as const;
  // Units are joined without a separator, from the largest to the smallest: 90000 s gives the day
  // text "1 d" directly followed by "1 h".
  const texts = parts.map(([count, unit]) => (count > 0 ? `${count} ${$st(unit)}` : ''));
  // A duration of 0 leaves four empty texts, and their empty sum turns into "--".
  return texts.join('') || '--';
};

const TWAPOrderDetail = () => {
  const $st = useStr();
  const $stn = useStn();
  const theme = useTheme();
  useCloseOnSignOut();
  const { exchangeOrder: bot } = useRouteParams<{ exchangeOrder: ExchangeOrder }>();
  // Falls back to the fake provider when none is found for the bot's key, so that usePlanOrders
  // still has an API.
  const provider =
    useDataProviderByKeyId(bot?.key_id) ??
    ExchangeDataProvider.getFakeProvider(ExchangeID.QUILMOV2);
  const { orders, hasMore, loadMore } = usePlanOrders(provider.api, bot?.id);
  const lists = useTradeRows(orders);
  const plan = bot?.exchangeTWAPOrder;
  if (!plan) return null;

  const { baseDisplay, quote } = bot;
  // The period shown below counts the gaps between orders, not the orders: totalTimes 3 with an
  // interval of 3600 s makes (3 - 1) * 3600 = 7200 s, or 2 hours. A single order gives 0, and so
  // does NaN from a missing number; both show "--".
  const { investment, traded, traded_count, totalTimes, totalVolume, interval } = plan;
  const isBuying = plan.side === ExchangeOrderSide.buy;
  // A bot that buys BTC spends USDT and gets BTC; one that sells does the reverse.
  const [spentCoin, gotCoin] = isBuying ? [quote, baseDisplay] : [baseDisplay, quote];
  // Sorts the amounts by coin, because a price is quote per base on either side. A bot that sold
  // 0.5 BTC for 13000 USDT has an average of 13000 / 0.5 = 26000.
  const [quotes, bases] = isBuying ? [investment, traded] : [traded, investment];
  // The average reads "N/A" until both amounts are above 0, which also avoids a division by zero.
  // The progress is cut, not rounded: 2 of 3 orders show 66%.
  return (
    <TimePriceQuantityListView
      theme={theme}
      sectionName={$st('twap_order_detail')}
      types={[
        $st('list_header_time'),
        $st(isBuying ? 'order_trigger_buy_price' : 'order_trigger_sell_price'),
        `${$st('grid_detail_quantity')}(${baseDisplay})`,
      ]}
      lists={lists}
      hasMore={hasMore}
      loadMore={loadMore}
      renderDetailHeader={() => (
        <PlanHeader
          title={$st('parameters')}
          help={{
            name: $st('twap_detail_title'),
            address: $st('twap_order_detail_params_infomation'),
          }}
          columns={[
            [
              {
                title: $st('grid_invest_pure'),
                value: `${toNormalPrice(totalVolume)} ${spentCoin}`,
              },
              {
                title: $st(isBuying ? 'twap_avg_buy_price' : 'twap_avg_sell_price'),
                value: traded > 0 && investment > 0 ? $stn(SafeDecimal.div(quotes, bases)) : 'N/A',
              },
            ],
            [
              {
                title: $st(isBuying ? 'twap_detail_coins_bought' : 'twap_detail_coins_sold'),
                value: `${toNormalPrice(traded)} ${gotCoin}`,
              },
              {
                title: $st(isBuying ? 'trading_twap_buy_period' : 'trading_twap_sell_period'),
                value: periodText((totalTimes - 1) * interval || 0, $st),
              },
            ],
            [
              {
                title: $st('twap_detail_progress'),
                value: formatPercent(fractionOf(traded_count, totalTimes), { decimals: 0 }),
              },
              { title: $st('aipcard_transactions'), value: String(traded_count) },
            ],
          ]}
        />
      )}
    />
  );
};

export default TWAPOrderDetail;
