/*
 * Shows a DCA bot's figures in a header, with its trades in a list below. The bot's record comes
 * from the route; while a price is known, valueOrder computes it anew at that price, and the
 * header takes its figures from the result. The trades come separately, page by page, from
 * usePlanOrders. All hooks stand before the early return for a record without a plan, because
 * React needs the same hooks in every render.
 */
import { cutPrice, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import {
  ExchangeID,
  type ExchangeOrder,
  liveTicker,
  NumberCommonUtils,
  SafeDecimal,
  valueOrder,
} from '@kestrelvane/trade_lib';
import { DateFormatter, Text, useColours, useStr, useTheme } from '@kestrelvane/ui_base';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { useQuilmoDataProvider } from '../../keys/useDataProvider';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { OldPriceNote } from '../../markets/live/OldPriceNote';
import { useTicker } from '../../markets/live/useTicker';
import { useExchangeSymbol } from '../../markets/symbols/useExchangeSymbol';
import { PlanHeader } from './PlanHeader';
import { TimePriceQuantityListView } from './TimePriceQuantityListView';
import { usePlanOrders } from './usePlanOrders';
import { useTradeRows } from './useTradeRows';

const { formatterDecimalToStr, toFix, toNormalPrice } = NumberCommonUtils;
/**
 * Decimals of the average buy price while the pair, and with it the precision, is unknown.
 */
const DEFAULT_DECIMALS = 6;

const DCAOrderDetail = () => {
  const $st = useStr();
  const theme = useTheme();
  const { textFaint, rise, fall } = useColours();
  useCloseOnSignOut();
  const { exchangeOrder: routeOrder } = useRouteParams<{ exchangeOrder: ExchangeOrder }>();
  // The fallback gives usePlanOrders an API to call even when there is no provider for the user.
  const provider =
    useQuilmoDataProvider() ?? ExchangeDataProvider.getFakeProvider(ExchangeID.QUILMOV2);
  const { orders, hasMore, loadMore } = usePlanOrders(provider.api, routeOrder?.id);
  const lists = useTradeRows(orders);
  const ticker = useTicker(ExchangeID.QUILMOV2, routeOrder?.base, routeOrder?.quote);
  const symbol = useExchangeSymbol(
    routeOrder?.exchange ?? ExchangeID.QUILMOV2,
    routeOrder?.base,
    routeOrder?.quote,
  );
  // Cuts the price like the bot's card does, so that both show the same profit.
  const price = Number(cutPrice(liveTicker(ticker), symbol)) || undefined;
  // A price of 0 or NaN has become undefined above, and then the record stays as the route brought
  // it. Example: a ticker of 60.19 with a precision of 1 is cut to 60.1, so 2 coins bought for 100
  // are worth 120.2, a profit of 20.2.
  const bot = routeOrder && price ? valueOrder(routeOrder, price) : routeOrder;
  const plan = bot?.exchangeAIPOrder;
  if (!plan) return null;

  // Since a plan was found, bot is defined from here on.
  const { baseDisplay, quote } = bot;
  // A plan without a profit counts as 0, which keeps the sums and comparisons below valid.
  const { investment, traded, profit = 0 } = plan;
  // The interval is in seconds, while the formatter takes milliseconds.
  const { day, hour, minute } = DateFormatter.getFormatTimeLasting(plan.interval * 1000);
  // Days are folded into the hours, so an interval of one day and two hours reads as 26 hours.
  const hours = day * 24 + hour;
  // Minutes appear only when there is no full hour: 1800 s shows 30 minutes, while 5400 s shows 1
  // hour without the remaining 30 minutes.
  const frequency = hours
    ? `${hours} ${$st('grid_order_lasting_hour')}`
    : `${minute} ${$st('grid_order_lasting_minute')}`;
  // Without a price the coins can't be valued, and "--" avoids showing a balance of 0.
  const balance = price ? toNormalPrice(SafeDecimal.mul(traded, price)) : '--';
  // The check prevents a division by zero. The empty text never reaches the screen, because the
  // profit column shows "--" when nothing is invested.
  const percent = investment
    ? formatterDecimalToStr(SafeDecimal.mul(profit, 100).div(new SafeDecimal(investment)))
    : '';
  // Only the plus sign is added here, as a negative percentage brings its own minus. A profit of
  // 20 on an investment of 100 reads "20 (+20%)".
  const profitText = `${toNormalPrice(profit)} (${profit >= 0 ? '+' : ''}${percent}%)`;
  return (
    <>
      {ticker && <OldPriceNote ticker={ticker} precision={symbol?.precision} />}
      <TimePriceQuantityListView
        theme={theme}
        sectionName={$st('dca_order_detail')}
        types={[
          $st('list_header_time'),
          $st('order_trigger_buy_price'),
          `${$st('grid_detail_quantity')}(${baseDisplay})`,
        ]}
        lists={lists}
        hasMore={hasMore}
        loadMore={loadMore}
        renderDetailHeader={() => (
          <PlanHeader
            title={
              <Text>
                {$st('grid_detail_analyze')}
                <Text style={{ color: textFaint }}>{`  (${$st('grid_unit')}: ${quote})`}</Text>
              </Text>
            }
            help={{
              name: $st('dca_detail_title'),
              address: $st('dca_order_detail_params_infomation'),
            }}
            columns={[
              [
                { title: $st('grid_invest_pure'), value: toNormalPrice(investment) },
                {
                  title: $st('aipcard_average_buy_price'),
                  value: traded
                    ? toFix(
                        SafeDecimal.div(investment, traded),
                        symbol?.precision ?? DEFAULT_DECIMALS,
                      )
                    : '--',
                },
                { title: $st('aipcard_transactions'), value: String(plan.traded_count) },
              ],
              [
                {
                  title: $st('aipcard_total_balance'),
                  value: `${balance} (${toNormalPrice(traded)}${baseDisplay})`,
                },
                { title: $st('dca_order_detail_frequency'), value: frequency },
              ],
              [
                {
                  title: $st('aipcard_total_profit'),
                  // Shows "--" while the profit is unknown: without a price, a profit of 0 only means
                  // that it has not been computed yet.
                  value: investment && (price || profit) ? profitText : '--',
                  color: profit < 0 ? fall : rise,
                },
                { title: $st('aipcard_unit_investment'), value: toNormalPrice(plan.perVolume) },
              ],
            ]}
          />
        )}
      />
    </>
  );
};

export default DCAOrderDetail;
