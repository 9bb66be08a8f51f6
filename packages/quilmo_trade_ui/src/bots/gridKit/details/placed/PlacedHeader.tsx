/*
 * Shows a running bot's two balances and its average opening price, and opens a drawer with the
 * details on a tap. The figures come from the parsed record, whereas the rows of open orders are
 * summed for the drawer alone. For a bot that isn't running, the figures become dashes, the arrow
 * disappears and the card can't be pressed.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  GRID_TREND,
  NumberCommonUtils,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import { StackBottomSheetType, useAppSheet } from '../../../../kit/sheets/StackBottomSheetContext';
import arrowDown from '../../../../resource/images/icon/arrow_down.png';
import { DetailDrawer } from '../allocation/DetailDrawer';
import type { DetailSymbol } from '../DetailSymbol';
import { parseProOrder } from '../parseProOrder';
import { HeaderColumns } from './HeaderColumns';
import { openOrderTotals, type PlacedRow } from './placedOrders';

export interface PlacedHeaderProps {
  $st: Str;
  base: string;
  quote: string;
  theme: ThemeData;
  gridOrderInfo: ExchangeOrder;
  /**
   * Undefined while the orders are loading. The card itself can be shown without them.
   */
  buySellDataList?: readonly PlacedRow[];
  symbolInfo?: DetailSymbol;
  ticker?: Ticker;
}

/**
 * Stands in when the symbol or its precision is missing. A precision of 0 is kept, because the
 * fallback uses `??`.
 */
const DEFAULT_DECIMALS = 4;

/** The bot's balances of both coins. A tap shows how they are split. */
export const PlacedHeader = ({
  $st,
  base,
  quote,
  theme,
  gridOrderInfo: order,
  buySellDataList: rows,
  symbolInfo,
  ticker,
}: PlacedHeaderProps) => {
  const sheet = useAppSheet();
  // May be missing, hence the optional chaining below: the card then shows dashes.
  const detail = parseProOrder(order);
  const isRunning = order.state === ExchangeOrderStatus.submitted;
  const { baseDisplay } = order;
  // Drops the sign, so a balance of -0.5 is shown as 0.5. A balance of 0 gives dashes, just like a
  // missing one.
  const amountText = (amount?: number) =>
    amount && isRunning ? NumberCommonUtils.toNormalPrice(Math.abs(amount)) : '--';
  const price =
    detail?.avgOpenPrice && isRunning
      ? NumberCommonUtils.effectiveDecimal(
          detail.avgOpenPrice,
          symbolInfo?.precision ?? DEFAULT_DECIMALS,
        )
      : '--';

  const { surface, textSoft } = coloursOf(theme);
  // The drawer is created at the tap, with the record and the price of that moment. If the rows
  // aren't loaded, the spread adds nothing and the drawer gets no totals. Its `netPrice` is
  // `averageCost`, a different field from the `avgOpenPrice` on the card.
  const openDrawer = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <DetailDrawer
        gridOrder={order}
        base={base}
        quote={quote}
        {...(rows && openOrderTotals(rows, order.orderType, detail?.trend))}
        netPrice={detail?.averageCost ?? 0}
        symbolInfo={symbolInfo}
        ticker={ticker}
        onClose={sheet.dismissAll}
      />,
      ['70%'],
    );

  // Completes the id of the third title, such as `trade_detail_net_sell_cost` for a short bot. Any
  // other trend, or none, gives the buying cost.
  const netCost = detail?.trend === GRID_TREND.short ? 'net_sell_cost' : 'net_buy_cost';
  return (
    <Pressable
      role="button"
      disabled={!isRunning}
      onPress={openDrawer}
      style={[styles.card, { backgroundColor: surface }]}
    >
      <HeaderColumns
        columns={[
          {
            title: $st('total_sell_orders', { base: baseDisplay }),
            value: amountText(detail?.baseAmount),
            currency: baseDisplay,
          },
          {
            title: $st('total_buy_orders', { quote }),
            value: amountText(detail?.quoteAmount),
            currency: quote,
          },
          {
            title: $st(`trade_detail_${netCost}`),
            value: price,
            currency: quote,
            isAccented: true,
          },
        ]}
      />
      {isRunning && <Image source={arrowDown} style={[styles.arrow, { tintColor: textSoft }]} />}
    </Pressable>
  );
};

const styles = StyleSheet.create({
  card: { marginHorizontal: 12, marginBottom: 12, padding: 14, borderRadius: 12 },
  arrow: { alignSelf: 'center', width: 10, height: 6, marginTop: 8 },
});
