/*
 * Lays out the middle of a grid card: the profits, then a row with the current price, the price
 * range and a third cell that depends on the type of bot. Leveraged grids use that cell for their
 * liquidation price, and their close reason moves below the row. Other grids show the close reason
 * in the cell itself.
 */
import { useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { COLUMN, cardColumns } from '../../card/cardColumns';
import { OrderCardItem } from '../../card/OrderCardItem';
import { OrderCardPriceItem } from '../../card/OrderCardPriceItem';
import { OrderErrorItem } from '../../card/OrderErrorItem';
import { sizeInLine } from '../../card/textWidth';
import { isLeveragedGrid } from '../../types/leveragedGrids';
import { GridProfitInfo } from './GridProfitInfo';
import { liquidationText, priceRangeText } from './gridCardTexts';
import type { GridCardProps } from './gridCardTraits';

/**
 * Takes `grid` and `traits` out of the props, so that the rest can be passed on whole as `card`.
 */
export const GridCardRows = ({ grid, traits, ...card }: GridCardProps) => {
  const $st = useStr();
  const { exchangeOrder: order } = card;
  const { quote, orderType, isRunning } = order;
  // Needs both the trait and an unreached trigger price: the profits appear once the bot has been
  // triggered.
  const hidesProfit = traits.hidesProfitWhileWaiting && grid.isConditionAndNotTriggered;
  const mayBeLiquidated = isLeveragedGrid(orderType);
  const priceRange = priceRangeText(grid);
  // Built once and placed in one of two spots. Without the trait it is `false`, which React
  // renders as nothing.
  const closeReason = traits.showsCloseReason && (
    <OrderErrorItem
      orderType={orderType}
      orderState={order.state}
      msg={order.msg}
      isRunning={isRunning}
      alignItemsValue={mayBeLiquidated ? 'flex-start' : 'flex-end'}
    />
  );
  // A trigger time of 0 is passed on as undefined, the value for bots without a trigger price. The
  // separate close reason of a leveraged grid appears only after the bot has stopped.
  return (
    <>
      {!hidesProfit && (
        <GridProfitInfo
          card={card}
          profitCoin={traits.profitCoin(order, grid)}
          triggerTime={grid.triggerTime || undefined}
        />
      )}
      <View style={cardColumns.row}>
        <View style={cardColumns.cell}>
          <OrderCardPriceItem
            title={$st('grid_current_price_pro')}
            badgeTitle={quote}
            tickerLatest={card.tickerLatest}
            isRunning={isRunning}
            alignItemsValue="flex-start"
            onGotoKline={card.gotoKline}
          />
        </View>
        <View style={cardColumns.cell}>
          <OrderCardItem
            title={$st('grid_pro_price_interval')}
            value={priceRange}
            valueSize={sizeInLine(priceRange, COLUMN, 14)}
            badgeTitle={quote}
            alignItemsValue="flex-start"
            isRunning={isRunning}
          />
        </View>
        <View style={cardColumns.cell}>
          {mayBeLiquidated ? (
            <OrderCardItem
              title={$st('grid_pro_liquidated_rice')}
              value={liquidationText(grid, (price) =>
                traits.liquidationPrice(price, card.symbolInfo),
              )}
              badgeTitle={quote}
              alignItemsValue="flex-end"
              isRunning={isRunning}
            />
          ) : (
            closeReason
          )}
        </View>
      </View>
      {mayBeLiquidated && !isRunning && <View style={styles.reason}>{closeReason}</View>}
    </>
  );
};

/**
 * Sets the close reason of a leveraged grid apart from the row above it.
 */
const styles = StyleSheet.create({
  reason: { marginTop: 16 },
});
