/*
 * Turns the coin balances into slices for the donut, or shows a short card when there is nothing
 * to draw. Undefined and an empty list both lead to that card, but the first shows a spinner and
 * the second the "no data" text, so callers must keep the two apart.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { DistributionDonut } from '../widgets/donut/DistributionDonut';
import { assetSlices } from './assetSlices';
import { ASSET_FUTURE, type AssetBalance } from './portfolioRecords';
import { createPortfolioStyles } from './portfolioStyles';

/**
 * Computed once, when the module loads: a screen 400 wide gives a chart 180 high.
 */
const HEIGHT = 0.45 * Constants.screenWidth;

interface DistributionHeaderProps {
  /** The user's coins; undefined while they are loading. */
  assetBalances: readonly AssetBalance[] | undefined;
}

/** A donut chart with each coin's part of the user's total balance. */
export const DistributionHeader = ({ assetBalances }: DistributionHeaderProps) => {
  const str = useStr();
  const { isDark } = useTheme();
  const shared = useStyle(createPortfolioStyles);
  // Runs before the empty check because hooks can't be skipped, hence the fallback to an empty
  // array. `str` is a dependency since the slices contain translated names.
  const slices = useMemo(
    () =>
      assetSlices(assetBalances ?? [], {
        nameOf: (currency) => (currency === ASSET_FUTURE ? str('asset_future') : currency),
        rest: str('profit_allocation_others'),
      }),
    [assetBalances, str],
  );
  // True for undefined and for a length of 0. The card then gets its closing style too, as no coin
  // rows follow to close it.
  const isEmpty = !assetBalances?.length;
  return (
    <View style={[shared.card, shared.cardStart, isEmpty && shared.cardEnd]}>
      {isEmpty ? (
        <View style={styles.empty}>
          {assetBalances ? <Text style={shared.note}>{str('no_data')}</Text> : <LoadingView />}
        </View>
      ) : (
        <DistributionDonut
          slices={slices}
          height={HEIGHT}
          holePercent={51}
          fontSize={11}
          textColor={isDark ? '#9AA0AA' : '#AEB2BD'}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  empty: { height: 100, alignItems: 'center', justifyContent: 'center' },
});
