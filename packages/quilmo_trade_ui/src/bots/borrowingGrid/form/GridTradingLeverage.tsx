/*
 * Shows the form for the long and the short leverage grid, which differ here in the order that can
 * be copied and in a tip bar for the short one. The caller fixes direction and coin; the inputs
 * live in useGridInputs, and BorrowingGridFields turns them into params. These come back through
 * describeInvestment, which words the split between own and borrowed money.
 */
import type { GRID_TREND } from '@kestrelvane/trade_lib';
import type { LeverageUserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { TradeGuideTipBar } from '../../../kit/selectors/TradeGuideTipBar';
import { copiedInputs } from '../../gridKit/form/gridInputs';
import { useGridInputs } from '../../gridKit/form/useGridInputs';
import { BorrowingGridFields, type BorrowingGridProps } from './BorrowingGridFields';

interface GridTradingLeverageProps extends BorrowingGridProps {
  /**
   * Also decides which field of a copied order is read, so it has to match the trend that is
   * passed beside it.
   */
  orderType: 'leverage_grid' | 'short_leverage_grid';
  trend: GRID_TREND;
  /** The coin that the bot invests, borrows and earns, and its display name. */
  earnCoin: string;
  earnCoinDisplay: string;
}

/**
 * Returns the texts in and below the investment field. The user enters the whole investment; their
 * own part of it follows from the leverage.
 */
const describeInvestment = (params: LeverageUserParams, $st: Str) => {
  const { minInvest, earnInvest, debtInvest, debtCoinDisplay } = params;
  const { totalAvailable, earnAvailable, debtAvailable, earnCoinDisplay: coin } = params;
  const title = $st('trade_leverage_invest');
  const own = $st('balance_own');
  const borrowed = $st('balance_borrow');
  // At 3x, an investment of 1110 USDT reads as 370 of the user's own plus 740 borrowed. Without
  // earnInvest or totalAvailable, the line concerned shows "--" instead of a sum with gaps.
  return {
    placeholder: minInvest
      ? `${title} (${$st('trade_invest_range_min', { min: minInvest })} ${coin})`
      : `${title} (${coin})`,
    activeBottomTitle: $st('trade_invest_desc'),
    activeBottomDesc: earnInvest
      ? `${own} ${earnInvest}${coin}+${borrowed} ${debtInvest}${debtCoinDisplay}`
      : '--',
    inactiveBottomTitle: $st('grid_balance_available_max'),
    inactiveBottomDesc: totalAvailable
      ? `${totalAvailable} ${coin} (${own} ${earnAvailable}+${borrowed} ${debtAvailable})`
      : '--',
  };
};

/** The creation form of the grids that borrow more of the coin that they invest. */
export const GridTradingLeverage = (props: GridTradingLeverageProps) => {
  const { $st, symbol, orderType, trend, earnCoin, earnCoinDisplay } = props;
  const isShort = orderType === 'short_leverage_grid';
  const grid = useGridInputs(props, {
    copy: (order) => {
      const copied = isShort
        ? order.exchangeLeverageShortGridOrder
        : order.exchangeLeverageGridOrder;
      // An order of the other kind lacks the field that is read here. The result is then undefined
      // and nothing is filled in, even if the order holds a grid with the same prices.
      return copied && copiedInputs(copied);
    },
  });
  return (
    <View style={styles.form}>
      {isShort && (
        <TradeGuideTipBar
          title={$st('reversed_trading_pair_title', {
            base: symbol.baseDisplay,
            quote: symbol.quote,
          })}
        />
      )}
      <BorrowingGridFields
        form={props}
        grid={grid}
        trend={trend}
        earnCoin={earnCoin}
        earnCoinDisplay={earnCoinDisplay}
        describeInvestment={(params) => describeInvestment(params, $st)}
      />
    </View>
  );
};

const styles = StyleSheet.create({ form: { gap: 18 } });
