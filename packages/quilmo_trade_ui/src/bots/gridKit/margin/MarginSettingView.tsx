/*
 * Builds the margin screen of a grid bot: a box of figures above a form that adds or withdraws
 * margin. Each render works out the limit and the margin level after the transfer from the order,
 * the latest price, the balances and the text entered for the current direction. `useMarginMove`
 * holds the texts and sends the transfer. The form and `submit` get the same `move`, so the limit
 * that the user sees is the one that is enforced.
 */
import {
  type ExchangeOrder,
  ExchangeOrderType,
  formatPercent,
  GRID_TREND,
  getGridInnerOrder,
  type InnerOrderInfo,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { coloursOf, useColours, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import { liquidationDistance } from '../../card/liquidationDistance';
import { OrderCardItem } from '../../card/OrderCardItem';
import { liquidationText } from '../card/gridCardTexts';
import { MarginForm } from './MarginForm';
import type { MarginSettingViewProps } from './MarginSettingViewProps';
import { isMarginInBase, marginLevel, withdrawableMargin } from './marginFigures';
import { type MarginMove, useMarginMove } from './useMarginMove';

const { toFix } = NumberCommonUtils;

const DEFAULT_DECIMALS = 4;
/** An invisible character that allows a line break. */
const MAY_BREAK = '\u200B';

/** Formats a margin level. A level that isn't above `minimum` is "--". */
const levelText = (level: SafeDecimal, minimum = 0): string =>
  level.greaterThan(minimum) ? toFix(level, 1) : '--';

interface BotFiguresProps extends Pick<MarginSettingViewProps, 'symbol'> {
  order: ExchangeOrder;
  grid: InnerOrderInfo;
  latest: number;
}

const BotFigures = ({ symbol, order, grid, latest }: BotFiguresProps) => {
  const { field } = useColours();
  const $st = useStr();
  const { isRunning, baseDisplay, quote } = order;
  // Without a second argument, `marginLevel` gives the current level. It is 0 for futures grids
  // and for bots without a loan, which `levelText` shows as "--".
  const bot = { order, grid, latest };
  const isFuture = order.orderType === ExchangeOrderType.gridFuture;
  // A precision of 0 is kept, because `??` replaces only null and undefined.
  const priceText = (price: number) => toFix(price, symbol.precision ?? DEFAULT_DECIMALS);
  // A liquidation price of 0 means that there is none. Without this check, the last cell would
  // show a distance to the price 0.
  const canBeLiquidated = grid.liquidatedPrice !== 0;
  // A short bot is at risk when the price rises, the others when it falls. This selects the title
  // of the last cell.
  const isShort = grid.trend === GRID_TREND.short;
  // Each cell is a third of the box wide, so the six cells form two rows, and their order here is
  // their place on the screen. The titles are also the React keys, so no two may be the same.
  const cells = [
    // In a narrow column, the pair wraps: it must not cover the figure beside it.
    { title: 'grid_share_trade_pair', value: `${baseDisplay}/${MAY_BREAK}${quote}` },
    {
      title: 'margin_setting_liquidation_risk_rate',
      value: isFuture ? '--' : toFix(grid.riskDegree, 1),
    },
    {
      title: 'margin_setting_liquidation_current_risk_rate',
      value: levelText(marginLevel(bot)),
    },
    {
      title: 'margin_setting_liquidation_price',
      value: liquidationText(grid, priceText),
    },
    { title: 'margin_setting_current_price', value: priceText(latest) },
    {
      title: `margin_setting_liquidation_after_change_${isShort ? 'up' : 'down'}`,
      value: canBeLiquidated
        ? formatPercent(liquidationDistance(grid.liquidatedPrice, latest), { plus: true })
        : '--',
    },
  ];
  // Cells 2 and 5, counted from 0, end a row. `index % 3 === 2` finds them and aligns them to the
  // right edge.
  return (
    <View style={[styles.box, { backgroundColor: field }]}>
      {cells.map(({ title, value }, index) => (
        <View key={title} style={styles.cell}>
          <OrderCardItem
            title={$st(title)}
            value={value}
            isRunning={isRunning}
            alignItemsValue={index % 3 === 2 ? 'flex-end' : 'flex-start'}
            titleStyle={index % 3 === 2 ? styles.endTitle : styles.title}
          />
        </View>
      ))}
    </View>
  );
};

export const MarginSettingView = (props: MarginSettingViewProps) => {
  const { theme, $st, exchangeOrder: order, symbol, ticker, balance } = props;
  const { rise, fall } = coloursOf(theme);
  // Futures grids get no tab bar, so for them the direction stays 'in'.
  const [direction, setDirection] = useState<MarginMove['direction']>('in');
  const { inputs, setInput, submit } = useMarginMove(props);
  const grid = getGridInnerOrder(order);
  // Must stay below the hooks. React needs the same hook calls on each render, even if the order
  // has no grid this time.
  if (!grid) return null;

  const { latest } = ticker;
  const isFuture = order.orderType === ExchangeOrderType.gridFuture;
  const isAdding = direction === 'in';
  const bot = { order, grid, latest };
  // The limit, the level and the coin label follow this flag, but `submit` sends the grid's
  // `earnCoin`. Both must name the same coin.
  const inBase = isMarginInBase(bot);
  const balanceOfCoin = new SafeDecimal(inBase ? balance.baseAvailable : balance.quoteAvailable);
  // Adding is limited by the user's balance, withdrawing by what the bot can spare, which may be
  // negative.
  const move = { direction, available: isAdding ? balanceOfCoin : withdrawableMargin(bot) };
  // Each direction has its own text, so an amount survives a change of tab and back.
  const amount = new SafeDecimal(inputs[direction]);
  // A withdrawal counts as a negative addition. Its level is shown only above 1, where the coins
  // are still worth more than the debt: taking 1200 from coins worth 3000 with a debt of 2000
  // gives 1800 / 2000 = 0.9, which appears as "--". For an addition, any level above 0 is shown.
  const levelAfter = marginLevel(bot, isAdding ? amount : amount.neg());

  return (
    <FormScrollView contentContainerStyle={styles.page}>
      <BotFigures {...{ symbol, order, grid, latest }} />
      {!isFuture && (
        <SwitchTabBar
          value={isAdding ? SwitchTabItem.left : SwitchTabItem.right}
          onSelected={(side) => setDirection(side === SwitchTabItem.left ? 'in' : 'out')}
          leftTitle={$st('margin_setting_additional_margin')}
          rightTitle={$st('margin_setting_reduced_margin')}
          selectedTitleColor={isAdding ? rise : fall}
          useAnim
          style={styles.tabs}
        />
      )}
      <MarginForm
        move={move}
        text={inputs[direction]}
        onChange={(text) => setInput(direction, text)}
        onSubmit={() => submit(move)}
        coin={inBase ? order.baseDisplay : order.quote}
        precision={isFuture ? 2 : 8}
        levelText={levelText(levelAfter, isAdding ? 0 : 1)}
        safeLevel={toFix(grid.safeRiskDegree, 1)}
      />
    </FormScrollView>
  );
};

const styles = StyleSheet.create({
  // Space below the button, so that the user can scroll the button above the keyboard.
  page: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: 100 },
  box: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    // Keeps the values of a row on one line when one of the titles wraps.
    alignItems: 'flex-end',
    padding: 14,
    rowGap: 16,
    borderRadius: 12,
  },
  cell: { width: '33.33%' },
  title: { flexShrink: 1, marginRight: 8 },
  endTitle: { flexShrink: 1, textAlign: 'right' },
  tabs: { marginTop: 20 },
});
