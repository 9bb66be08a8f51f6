import { GRID_TREND } from '@kestrelvane/trade_lib';
import type { LeverageUserParams } from '@kestrelvane/trade_processors';
import { coloursOf, type Str } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import { PText } from '../../../kit/text/PText';
import { copiedInputs, EMPTY_INPUTS } from '../../gridKit/form/gridInputs';
import { titleWithMinimum } from '../../gridKit/form/investmentLabel';
import { useGridInputs } from '../../gridKit/form/useGridInputs';
import { BorrowingGridFields, type BorrowingGridProps } from './BorrowingGridFields';

interface GridTradingLoanProps extends BorrowingGridProps {
  orderType: 'loan_grid';
}

/**
 * Returns the texts in and below the investment field. The user enters the pledge; the amount of
 * the loan follows from its value.
 */
const describeInvestment = (params: LeverageUserParams, $st: Str) => {
  const { minInvest, debtInvest, debtCoinDisplay, earnAvailable, earnCoinDisplay } = params;
  return {
    placeholder: titleWithMinimum($st('trade_pledge_invest'), minInvest, $st),
    activeBottomTitle: $st('trade_loaned'),
    activeBottomDesc: debtInvest ? `${debtInvest}${debtCoinDisplay}` : '--',
    inactiveBottomTitle: $st('trade_max_pledge_available'),
    inactiveBottomDesc: earnAvailable ? `${earnAvailable} ${earnCoinDisplay}` : '--',
  };
};

/** The creation form of the grid that pledges one coin of the pair and borrows the other. */
export const GridTradingLoan = (props: GridTradingLoanProps) => {
  const { themeData, $st, symbol } = props;
  const { base, baseDisplay, quote } = symbol;
  const grid = useGridInputs(props, {
    copy: ({ exchangeLoanGridOrder: copied }) =>
      // Empties all fields that the copied bot doesn't fill: prices for a long grid don't suit a
      // short one.
      copied && {
        ...EMPTY_INPUTS,
        ...copiedInputs(copied),
        trend: copied.trend ?? GRID_TREND.long,
      },
  });
  const { trend } = grid.inputs;
  const isLong = trend === GRID_TREND.long;
  return (
    <View style={styles.form}>
      <SwitchTabBar
        useAnim
        value={isLong ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={(side) =>
          grid.change({
            ...EMPTY_INPUTS,
            trend: side === SwitchTabItem.left ? GRID_TREND.long : GRID_TREND.short,
          })
        }
        leftTitle={`${$st('trade_trend_long')}${baseDisplay}`}
        rightTitle={`${$st('trade_trend_short')}${baseDisplay}`}
      />
      <PText style={[styles.description, { color: coloursOf(themeData).textSoft }]}>
        {$st(isLong ? 'gird_loan_trend_long_desc' : 'gird_loan_trend_short_desc', {
          base: baseDisplay,
          quote,
        })}
      </PText>
      <BorrowingGridFields
        form={props}
        grid={grid}
        trend={trend}
        earnCoin={isLong ? base : quote}
        earnCoinDisplay={isLong ? baseDisplay : quote}
        describeInvestment={(params) => describeInvestment(params, $st)}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  form: { gap: 18 },
  description: { fontSize: 12, lineHeight: 18 },
});
