/*
 * Shows the settings of one grid bot and lets its owner change the two stop prices or stop the
 * bot. The order is parsed into a detail. The hook for trigger prices merges that detail with
 * prices confirmed since, and both the card and the rows read the result. Tapping an editable row
 * opens a sheet, whose confirmed text goes back to the same hook's `change`, so a new price
 * reaches the rows through `prices`. Meanwhile each new ticker is emitted as an event for the open
 * sheet.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  type FeeRates,
  NumberCommonUtils,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { memo, useEffect } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { PButton } from '../../../../kit/buttons/PButton';
import { PButtonType } from '../../../../kit/buttons/pButtonLook';
import { toastBottom } from '../../../../kit/feedback/toast';
import { StackBottomSheetType, useAppSheet } from '../../../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import { UiUtils } from '../../../../kit/text/UiUtils';
import arrowRight from '../../../../resource/images/arrow_right_16.png';
import type { DetailSymbol } from '../DetailSymbol';
import { parseProOrder } from '../parseProOrder';
import { ModifyPriceView, orderTickerPrice } from './ModifyPriceView';
import { ParamCard } from './ParamCard';
import { type PriceType, priceTitles, type StopPriceType, supportEditPrice } from './triggerPrices';
import { useStopFromDetails } from './useStopFromDetails';
import { useTriggerPrices } from './useTriggerPrices';

interface GridParamComponentProps {
  $st: Str;
  themeData: ThemeData;
  gridOrderInfo: ExchangeOrder;
  symbolInfo?: DetailSymbol;
  /** The fee rates of the bot's pair; absent until they are known. */
  feeRate?: FeeRates;
  ticker?: Ticker;
  tradeApi?: TradeAPIImpl;
  /** Whether the bot belongs to another user, so that nothing can be changed. */
  fromCopyTrade?: boolean;
}

/**
 * Decimals for the prices in the rows while `symbolInfo`, and with it the pair's own precision, is
 * absent.
 */
const DEFAULT_DECIMALS = 6;
/**
 * The rows appear in this order.
 */
const PRICE_TYPES: readonly PriceType[] = ['stop-profit', 'stop-loss', 'condition'];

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
    // `detail` may still be undefined here. The hook accepts that, because hooks must run on every
    // render, before the early return below.
    const { prices, change } = useTriggerPrices(order, detail, tradeApi, $st);
    const { orderStopAction, isAsking } = useStopFromDetails(order, tradeApi, $st, theme);

    // The sheet's element is created once, when it is presented, so its `ticker` prop stays at the
    // value of that moment. Emitting each later ticker keeps the price in the sheet current.
    useEffect(() => {
      if (ticker) orderTickerPrice.emit(ticker);
    }, [ticker]);

    // Must stay below all hooks: returning earlier would change the number of hooks between
    // renders, which React doesn't allow.
    if (!detail) return null;
    // Refuses with a toast instead of disabling the row, so the user learns why nothing opens. The
    // check for a copied bot comes first, so its message wins if both reasons apply.
    const edit = (type: StopPriceType) => {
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
            // Closes the sheet before the request is sent. The outcome then shows on this page, as
            // a toast and a changed row.
            sheet.dismissAll();
            change(...changed);
          }}
        />,
        // The height of the sheet, in points. It doesn't depend on the window, which an open
        // keyboard makes smaller in browsers.
        [UiUtils.screenHeight * 0.6],
      );
    };

    // The card's start price falls back with `||` and not `??`, because a condition of 0 means
    // "not set" too. With condition 0 and an initial price of 25000, the card shows 25000.
    return (
      <ScrollView contentContainerStyle={styles.page}>
        <ParamCard
          order={order}
          detail={detail}
          symbolInfo={symbolInfo}
          feeRate={feeRate}
          startPrice={prices.condition || detail.initPrice}
        />
        <View style={[styles.rows, { backgroundColor: surface }]}>
          {PRICE_TYPES.map((type) => {
            // The handler also serves as the flag for an editable row: without it the row has no
            // button role, is disabled and shows no arrow. That is the case for the trigger price,
            // and for both stop prices once the bot no longer runs.
            const onPress = type !== 'condition' && order.isRunning ? () => edit(type) : undefined;
            // Both 0 and undefined lead to the "not set" text below, so a removed price looks like
            // one that was never entered.
            const price = prices[type];
            return (
              <Pressable
                key={type}
                role={onPress && 'button'}
                disabled={!onPress}
                onPress={onPress}
                style={styles.row}
              >
                <PText style={[styles.rowText, { color: textSoft }]}>
                  {$st(priceTitles[type])}
                </PText>
                <PText style={[styles.rowText, styles.price, { color: text }]}>
                  {price
                    ? NumberCommonUtils.effectiveDecimal(
                        price,
                        symbolInfo?.precision ?? DEFAULT_DECIMALS,
                      )
                    : $st('profit_adjust_not_set')}
                </PText>
                {onPress && (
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
  rows: { marginBottom: 12, paddingHorizontal: 14, paddingVertical: 4, borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48 },
  rowText: { fontSize: 14, lineHeight: 20 },
  price: { flex: 1, textAlign: 'right', fontWeight: Constants.bold },
  arrow: { width: 16, height: 16, marginLeft: 4 },
  stop: { alignSelf: 'center', width: '80%', marginTop: 12 },
});
