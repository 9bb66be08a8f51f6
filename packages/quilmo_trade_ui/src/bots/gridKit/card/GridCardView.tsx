/*
 * Draws the whole card of a grid bot: tips, header, investment and total profit, the optional
 * sections, the buttons and a layer for progress. `layout` switches the optional sections on,
 * while `traits` supplies what differs between types of grids. Whether the bot still waits for its
 * trigger price is read once from `grid` and then steers the tips, the header, the totals, the
 * buttons and the final layer.
 */
import { ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import conditionIcon from '../../../resource/images/icon/grid_condition.png';
import { GridProLineChart } from '../../card/balanceLine/GridProLineChart';
import { CardBox } from '../../card/CardBox';
import { CardHeader } from '../../card/CardHeader';
import { CardTitleContext, cardTitle } from '../../card/cardTitle';
import { LiquidateTipContainer } from '../../card/LiquidateTipContainer';
import { OrderCardItem } from '../../card/OrderCardItem';
import { OrderCardLoadingOverlay } from '../../card/OrderCardLoadingOverlay';
import { OrderCardTip } from '../../card/OrderCardTip';
import { RenderBorderContainer } from '../../card/RenderBorderContainer';
import { GridProOperation } from '../../stop/GridProOperation';
import { isBorrowingGrid, isLeveragedGrid } from '../../types/leveragedGrids';
import { GridOrderProgressView } from '../progress/GridOrderProgressView';
import { GridCardRows } from './GridCardRows';
import { conditionTip } from './gridCardTexts';
import type { GridCardProps } from './gridCardTraits';

/**
 * Hands its props on whole to `CardHeader` and `GridCardRows`, so a prop added for those two needs
 * no change here.
 */
export const GridCardView = (props: GridCardProps) => {
  const $st = useStr();
  // Carries a height between siblings: `LiquidateTipContainer` reports it and
  // `GridOrderProgressView` receives it. Grids without leverage don't mount that container, so for
  // them it stays 0.
  const [extraTipHeight, setExtraTipHeight] = useState(0);
  const { exchangeOrder: order, grid, traits, layout, symbolInfo, tickerLatest, tradeApi } = props;
  const { orderType, state, isRunning, timestamp, closeTimestamp } = order;
  // True only while a trigger price is set and not yet reached. A bot that starts at once is never
  // waiting.
  const isWaiting = grid.isConditionAndNotTriggered;
  // Labels the investment, the total profit and the chart, so that all three name the same coin.
  const profitCoin = traits.profitCoin(order, grid);
  // Empty for a bot that doesn't wait, which also keeps the fee note below empty.
  const condition = isWaiting ? conditionTip(order, grid, $st) : '';
  // A note for bots that borrow coins: while they wait for their trigger price, they pay no
  // interest.
  const feeNote = condition && isBorrowingGrid(orderType) ? $st('condition_grid_tip_fee') : '';
  // The title travels by context, so parts deep in the card can read it without a prop. At the
  // end, exactly one of two layers is mounted: a bot that is cancelled while it waits gets the
  // plain loading overlay, and in all other cases `GridOrderProgressView` decides what to show.
  // The gap before the buttons is for types with that trait, and only when the parameter rows are
  // left out. A trigger time of 0 becomes undefined, as for bots without a trigger price.
  return (
    <CardTitleContext value={cardTitle({ ...order, trend: grid.trend }, $st)}>
      <CardBox>
        <View style={styles.tips}>
          {isLeveragedGrid(orderType) && (
            <LiquidateTipContainer
              tickerLatest={tickerLatest}
              order={order}
              isRunning={isRunning}
              setExtraTipHeight={setExtraTipHeight}
            />
          )}
          {isWaiting && <OrderCardTip tipContent={condition + feeNote} tipIcon={conditionIcon} />}
        </View>
        <View style={styles.body}>
          <CardHeader
            card={props}
            header={{
              trend: grid.trend,
              isConditionAndNotTriggered: isWaiting,
              triggerTime: grid.triggerTime || undefined,
            }}
          />
          <RenderBorderContainer
            topLeftText={$st('grid_invest_pro')}
            topLeftBadgeText={profitCoin}
            bottomLeftText={traits.investmentText(grid)}
            topRightText={$st('grid_total_profit_pro')}
            topRightBadgeText={profitCoin}
            state={state}
            orderType={orderType}
            leverage={grid.leverage}
            totalProfit={props.totalProfit}
            totalProfitPercent={props.totalProfitPercent}
            isConditionAndNotTriggered={isWaiting}
            isRunning={isRunning}
          />
          {layout.paramShow && <GridCardRows {...props} />}
          {layout.tranShow && (
            <View style={styles.row}>
              <OrderCardItem
                title={$st('grid_pro_line_transactions')}
                value={$st('chart_title1', { count1: grid.trx_24h, count2: grid.trx_history })}
                alignItemsValue="flex-start"
                isRunning={isRunning}
              />
            </View>
          )}
          {layout.lineChartShow && (
            <GridProLineChart
              orderType={orderType}
              orderId={order.id}
              isRunning={isRunning}
              earnCoin={profitCoin}
              trx_24h={grid.trx_24h}
              trx_history={grid.trx_history}
              timestamp={timestamp}
              closeTimestamp={closeTimestamp}
              totalCost={props.totalCost}
              totalProfit={props.totalProfit}
              tradeApi={tradeApi}
            />
          )}
          {traits.hasGapWithoutRows && !layout.paramShow && <View style={styles.gap} />}
          <View style={styles.row}>
            <GridProOperation
              order={order}
              tradeApi={tradeApi}
              onDetailClick={props.onOrderDetail}
              onShareClick={props.onOrderShare}
              onCancelClick={props.onOrderCancel}
              notTriggeredGrid={isWaiting}
            />
          </View>
        </View>
        {isWaiting && state === ExchangeOrderStatus.canceling ? (
          <OrderCardLoadingOverlay title={$st('trade_canceling_loading_title')} />
        ) : (
          <GridOrderProgressView
            order={order}
            extraTipHeight={extraTipHeight}
            symbolInfo={symbolInfo}
            tickerLatest={tickerLatest}
            onCancelClick={props.onOrderCancel}
            tradeApi={tradeApi}
          />
        )}
      </CardBox>
    </CardTitleContext>
  );
};

/**
 * `row` spaces the transactions and the buttons from what is above them. `gap` is much smaller, as
 * it only stands in for the absent parameter rows.
 */
const styles = StyleSheet.create({
  tips: { paddingHorizontal: 12 },
  body: { paddingHorizontal: 12 },
  row: { marginTop: 16 },
  gap: { height: 8 },
});
