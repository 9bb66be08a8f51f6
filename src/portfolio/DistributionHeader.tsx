import { Text, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { DistributionDonut } from '../widgets/donut/DistributionDonut';
import { assetSlices } from './assetSlices';
import { ASSET_FUTURE, type AssetBalance } from './portfolioRecords';
import { createPortfolioStyles } from './portfolioStyles';

const HEIGHT = 0.45 * Constants.screenWidth;

/** A donut chart with each coin's part of the user's total balance. */
export const DistributionHeader = ({
  assetBalances,
}: {
  assetBalances: readonly AssetBalance[];
}) => {
  const str = useStr();
  const { isDark } = useTheme();
  const shared = useStyle(createPortfolioStyles);
  const slices = useMemo(
    () =>
      assetSlices(assetBalances, {
        nameOf: (currency) => (currency === ASSET_FUTURE ? str('asset_future') : currency),
        rest: str('profit_allocation_others'),
      }),
    [assetBalances, str],
  );
  const isEmpty = assetBalances.length === 0;
  return (
    <View style={[shared.card, shared.cardStart, isEmpty && shared.cardEnd]}>
      {isEmpty ? (
        <View style={styles.empty}>
          <Text style={shared.note}>{str('no_data')}</Text>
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
