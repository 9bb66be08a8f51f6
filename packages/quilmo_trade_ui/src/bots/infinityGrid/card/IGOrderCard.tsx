import { ExchangeOrderStatus, NumberCommonUtils, OrderInnerStatus } from '@kestrelvane/trade_lib';
import { useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { useBotFilterInfo } from '../../card/cardLayout';
import { OrderCardHeadInfo } from '../../card/OrderCardHeadInfo';
import { OrderCardItem } from '../../card/OrderCardItem';
import { OrderCardLoadingOverlay } from '../../card/OrderCardLoadingOverlay';
import { OrderCardPriceItem } from '../../card/OrderCardPriceItem';
import { OrderCardStyle } from '../../card/OrderCardStyle';
import { OrderErrorItem } from '../../card/OrderErrorItem';
import { OrderErrorReason } from '../../card/OrderErrorReason';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { RenderBorderContainer } from '../../card/RenderBorderContainer';
import { GridProfitInfoContainer } from '../../gridKit/card/GridProfitInfoContainer';
import { GridProOperation } from '../../stop/GridProOperation';
import { OrderCardMode } from '../../types/orderCardEnums';

const { toNormalPrice } = NumberCommonUtils;

const coverTitle = ({ state, innerStatus }: WrappedCardProps['exchangeOrder']) => {
  if (state === ExchangeOrderStatus.canceling) return 'trade_canceling_loading_title';
  const isCreated =
    state === ExchangeOrderStatus.submitted && innerStatus === OrderInnerStatus.prepare;
  return isCreated ? 'grid_trade_create_loading_title' : undefined;
};

const IgOrderCardView = (card: WrappedCardProps) => {
  const $st = useStr();
  const frame = useStyle(OrderCardStyle);
  const { cardMode } = useBotFilterInfo();
  const { exchangeOrder: order, symbolInfo } = card;
  const { baseDisplay, orderType, state, isRunning, timestamp, closeTimestamp, msg } = order;
  const quote = order.quote.toUpperCase();
  const { totalInvest, low, transactionAmount } = order.exchangeIGOrder ?? {};
  const cover = coverTitle(order);
  const reason = { orderState: state, isRunning, msg };
  const times = { orderType, isRunning, timestamp, closeTimestamp };
  return (
    <View style={frame.viewRootStyle}>
      <View style={frame.viewStyle}>
        <View style={styles.block}>
          <OrderErrorReason
            {...reason}
            orderId={order.id}
            baseDisplay={baseDisplay}
            quote={quote}
            symbolInfo={symbolInfo}
          />
          <View style={styles.head}>
            <OrderCardHeadInfo
              {...times}
              base={order.base}
              baseDisplay={baseDisplay}
              quote={quote}
              isLeverage={order.isLeverage}
            />
          </View>
          <RenderBorderContainer
            topLeftText={$st('grid_invest_pro')}
            topLeftBadgeText={quote}
            bottomLeftText={toNormalPrice(totalInvest)}
            topRightText={$st('grid_total_profit_pro')}
            topRightBadgeText={quote}
            state={state}
            orderType={orderType}
            profit={card.profit}
            profitPercent={card.profitPercent}
            totalProfit={card.totalProfit}
            totalProfitPercent={card.totalProfitPercent}
            isRunning={isRunning}
          />
        </View>
        <View style={styles.block}>
          {(!isRunning || cardMode !== OrderCardMode.nanoMode) && (
            <>
              <GridProfitInfoContainer
                {...times}
                leftTitle={$st('grid_pro_grid_profit')}
                leftBadgeTitle={quote}
                centerTitle={$st('grid_pro_unrealized_profit')}
                centerBadgeTitle={quote}
                profit={card.profit}
                profitPercent={card.profitPercent}
                unRealizedProfit={card.unRealizedProfit}
                unRealizedProfitPercent={card.unRealizedProfitPercent}
                totalProfit={card.totalProfit}
                totalProfitPercent={card.totalProfitPercent}
              />
              <View style={styles.row}>
                <View style={styles.column}>
                  <OrderCardPriceItem
                    title={$st('grid_current_price')}
                    badgeTitle={quote}
                    tickerLatest={card.tickerLatest}
                    isRunning={isRunning}
                    alignItemsValue="flex-start"
                    onGotoKline={card.gotoKline}
                  />
                </View>
                <View style={styles.column}>
                  <OrderCardItem
                    title={$st('grid_low_price', { quote: '' })}
                    value={toNormalPrice(low)}
                    badgeTitle={quote}
                    alignItemsValue="flex-start"
                    isRunning={isRunning}
                  />
                </View>
                <View style={styles.column}>
                  <OrderCardItem
                    title={$st('grid_transaction')}
                    value={transactionAmount ? String(transactionAmount) : '--'}
                    alignItemsValue="flex-end"
                    isRunning={isRunning}
                  />
                </View>
              </View>
              {!isRunning && (
                <View style={styles.row}>
                  <OrderErrorItem {...reason} orderType={orderType} alignItemsValue="flex-start" />
                </View>
              )}
            </>
          )}
          <View style={styles.actions}>
            <GridProOperation
              order={order}
              tradeApi={card.tradeApi}
              onDetailClick={card.onOrderDetail}
              onShareClick={card.onOrderShare}
              onCancelClick={card.onOrderCancel}
            />
          </View>
        </View>
        {cover && <OrderCardLoadingOverlay title={$st(cover)} />}
      </View>
    </View>
  );
};

/** The card of a grid without a highest price. */
export const IGOrderCard = orderProfitWrapped(IgOrderCardView);

const styles = StyleSheet.create({
  block: { paddingHorizontal: 12 },
  head: { paddingVertical: 16 },
  row: { flexDirection: 'row', marginTop: 16 },
  column: { flex: 1 },
  actions: { marginTop: 16 },
});
