import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  type FeeRates,
  GRID_TREND,
  GRID_TYPE,
  NumberCommonUtils,
  SafeDecimal,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { GridTradingUtils } from '@kestrelvane/trade_processors';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { memo, useEffect } from 'react';
import { DeviceEventEmitter, Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { PButton } from '../../../../kit/buttons/PButton';
import { PButtonType } from '../../../../kit/buttons/pButtonLook';
import { toastBottom } from '../../../../kit/feedback/toast';
import { StackBottomSheetType, useAppSheet } from '../../../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import { UiUtils } from '../../../../kit/text/UiUtils';
import arrowRight from '../../../../resource/images/arrow_right_16.png';
import type { DetailSymbol } from '../DetailSymbol';
import { type ProOrderDetail, parseProOrder } from '../parseProOrder';
import { ModifyPriceView, order_ticker_price } from './ModifyPriceView';
import { type PriceType, priceTitles, supportEditPrice } from './triggerPrices';
import { useStopFromDetails } from './useStopFromDetails';
import { useTriggerPrices } from './useTriggerPrices';

interface GridParamComponentProps {
  $st: Str;
  themeData: ThemeData;
  gridOrderInfo: ExchangeOrder;
  symbolInfo?: DetailSymbol;
  /** Of the bot's pair; absent until it is known. */
  feeRate?: FeeRates;
  ticker?: Ticker;
  tradeApi?: TradeAPIImpl;
  /** The bot is another user's: nothing can be changed. */
  fromCopyTrade?: boolean;
}

interface Figure {
  title: string;
  value: string;
}

const { effectiveDecimal, toPercent } = NumberCommonUtils;

const DEFAULT_DECIMALS = 6;
const FALLBACK_DECIMALS = 8;
const PRICE_TYPES: readonly PriceType[] = ['stop-profit', 'stop-loss', 'condition'];

const plainText = (value?: number) => new SafeDecimal(value).toFixed();

/** As many decimals as the pair has, if that is known. */
const cut = (value: number | undefined, decimals: number | undefined) =>
  decimals === undefined
    ? plainText(value)
    : effectiveDecimal(value, decimals || FALLBACK_DECIMALS);

const usePerGridText = (detail: ProOrderDetail | undefined, feeRate?: FeeRates): string => {
  const { gridType = GRID_TYPE.geometric, high, low, number } = detail ?? {};
  const fee = feeRate ? feeRate.makerFeeRate : '';
  // Rounded as in the form that created the bot.
  const profits = GridTradingUtils.useProfitPerGrid(gridType, high, low, number, fee);
  return (
    profits?.map((profit) => toPercent(SafeDecimal.mul(profit, 100), false)).join(' - ') ?? '--'
  );
};

/** What a grid bot was created with, the prices that can still be changed, and its end. */
export const GridParamComponent = memo(
  ({
    $st,
    themeData: theme,
    gridOrderInfo: order,
    symbolInfo,
    feeRate,
    ticker,
    tradeApi,
    fromCopyTrade = false,
  }: GridParamComponentProps) => {
    const { surface, text, textSoft, edge } = coloursOf(theme);
    const sheet = useAppSheet();
    const detail = parseProOrder(order);
    const { prices, change } = useTriggerPrices(order, detail, tradeApi, $st);
    const { orderStopAction, isAsking } = useStopFromDetails(order, tradeApi, $st, theme);
    const perGridText = usePerGridText(detail, feeRate);

    useEffect(() => {
      if (ticker) DeviceEventEmitter.emit(order_ticker_price, ticker);
    }, [ticker]);

    if (!detail) return null;
    const { baseDisplay, quote, exchangeIGOrder: infinityGrid } = order;
    const attitude =
      detail.trend === GRID_TREND.short
        ? 'fluctuant_and_then_bearish'
        : 'fluctuant_and_then_bullish';

    const figure = (title: string, value: string): Figure => ({ title: $st(title), value });
    const columns: Figure[][] = infinityGrid
      ? [
          [figure('grid_order_low', plainText(detail.low))],
          [
            figure(
              'trade_profit_per_grid',
              toPercent(SafeDecimal.mul(infinityGrid.rate, 100), false),
            ),
          ],
          [
            figure(
              'grid_invest_pure',
              effectiveDecimal(infinityGrid.totalInvest, symbolInfo?.precision ?? 4),
            ),
          ],
        ]
      : [
          [
            figure('grid_order_high', plainText(detail.high)),
            figure('gird_row_count', String(detail.number ?? '')),
          ],
          [
            figure('grid_order_low', plainText(detail.low)),
            figure('grid_value', cut(detail.amount, symbolInfo?.amount)),
          ],
          [
            figure(
              'grid_param_init_price',
              cut(prices.condition || detail.initPrice, symbolInfo?.precision),
            ),
            figure('trade_profit_per_grid', perGridText),
          ],
        ];

    const edit = (type: PriceType) => {
      if (fromCopyTrade) {
        toastBottom($st('grid_param_user_not_allow_modify'));
        return;
      }
      if (!supportEditPrice(order)) {
        toastBottom($st('grid_parameter_toast_modify'));
        return;
      }
      sheet.present(
        StackBottomSheetType.custom,
        <ModifyPriceView
          type={type}
          orderInfo={order}
          symbolInfo={symbolInfo}
          ticker={ticker}
          paramExtraInfo={prices}
          onCancel={sheet.dismissAll}
          onConfirm={(...changed) => {
            sheet.dismissAll();
            change(...changed);
          }}
        />,
        // Of the whole screen, also when the keyboard takes a part of it.
        [UiUtils.screenHeight * 0.6],
      );
    };

    const cell = ({ title, value }: Figure, isAtEnd = false) => (
      <View key={title} style={isAtEnd && styles.atEnd}>
        <PText style={[styles.title, { color: textSoft }]}>{title}</PText>
        <PText style={[styles.value, isAtEnd && styles.endText, { color: text }]}>{value}</PText>
      </View>
    );
    return (
      <ScrollView contentContainerStyle={styles.page}>
        <View style={[styles.card, { backgroundColor: surface }]}>
          <View style={styles.line}>
            <View style={styles.column}>
              {cell(figure('grid_param_attitude', `${baseDisplay} ${$st(attitude)}`))}
            </View>
            {cell(
              figure(
                'grid_param_invest_earn',
                detail.earnCoin === order.base ? baseDisplay : quote,
              ),
              true,
            )}
          </View>
          <View style={styles.line}>
            {columns.map((figures, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the columns never move
              <View key={index} style={styles.column}>
                {figures.map((each) => cell(each, index === columns.length - 1))}
              </View>
            ))}
          </View>
        </View>
        <View style={[styles.card, styles.rows, { backgroundColor: surface }]}>
          {PRICE_TYPES.map((type) => {
            const isEditable = type !== 'condition';
            const price = prices[type];
            return (
              <Pressable
                key={type}
                role={isEditable ? 'button' : undefined}
                disabled={!isEditable || !order.isRunning}
                onPress={() => edit(type)}
                style={styles.row}
              >
                <PText style={[styles.rowText, { color: textSoft }]}>
                  {$st(priceTitles[type])}
                </PText>
                <PText style={[styles.rowText, styles.price, { color: text }]}>
                  {price
                    ? effectiveDecimal(price, symbolInfo?.precision ?? DEFAULT_DECIMALS)
                    : $st('profit_adjust_not_set')}
                </PText>
                {isEditable && order.isRunning && (
                  <Image source={arrowRight} style={[styles.arrow, { tintColor: edge }]} />
                )}
              </Pressable>
            );
          })}
        </View>
        {!fromCopyTrade && order.state === ExchangeOrderStatus.submitted && (
          <PButton
            type={PButtonType.primary}
            text={$st('stop_bot')}
            onPress={orderStopAction}
            disabled={isAsking}
            style={styles.stop}
          />
        )}
      </ScrollView>
    );
  },
);

const styles = StyleSheet.create({
  page: { paddingHorizontal: 12, paddingBottom: Constants.bottomOffset },
  card: { marginBottom: 12, padding: 14, borderRadius: 12, gap: 18 },
  rows: { paddingVertical: 4, gap: 0 },
  line: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, gap: 14 },
  atEnd: { alignItems: 'flex-end' },
  title: { fontSize: 11, lineHeight: 15 },
  value: { marginTop: 3, fontSize: 14, lineHeight: 19, fontWeight: Constants.bold },
  endText: { textAlign: 'right' },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48 },
  rowText: { fontSize: 14, lineHeight: 20 },
  price: { flex: 1, textAlign: 'right', fontWeight: Constants.bold },
  arrow: { width: 16, height: 16, marginLeft: 4 },
  stop: { alignSelf: 'center', width: '80%', marginTop: 12 },
});
