/*
 * Loads four sets of data on a coin's money flow and stacks their views on one page. The pie data
 * and the weekly flow decide what the whole page shows: `NO_DATA` in either gives a short notice,
 * and a missing value in either gives a spinner. The flow points and big orders hold nothing up
 * and are handed on as they are, even while undefined.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useStyle } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { useBigOrders } from '../bigOrders/useBigOrders';
import { createFlowStyles } from './flowStyles';
import { MoneyDistributionView } from './MoneyDistributionView';
import { MoneyFlowBar } from './MoneyFlowBar';
import { MoneyFlowChart } from './MoneyFlowChart';
import { NO_DATA, useMoneyFlow7d, useMoneyFlows, useMoneyPieData } from './moneyFlowData';
import { SuperBigOrderView } from './SuperBigOrderView';

export const MoneyPage = ({ base }: { base: string }) => {
  const str = useStr();
  const styles = useStyle(createFlowStyles);
  const moneyPieData = useMoneyPieData(base);
  const moneyFlows = useMoneyFlows(base);
  const moneyFlow7d = useMoneyFlow7d(base);
  const bigOrders = useBigOrders(base, true);

  // Must come before the check for missing data: with one result at `NO_DATA` and the other still
  // loading, the notice appears at once instead of a spinner. `NO_DATA` is a non-empty string, so
  // the falsy check below wouldn't catch it.
  if (moneyPieData === NO_DATA || moneyFlow7d === NO_DATA) {
    return (
      <View style={styles.box}>
        <Text style={styles.text}>{str('no_data')}</Text>
      </View>
    );
  }
  if (!moneyPieData || !moneyFlow7d) return <LoadingView style={styles.box} />;
  return (
    <View style={styles.page}>
      <MoneyDistributionView moneyPieData={moneyPieData} />
      <SuperBigOrderView base={base} bigOrders={bigOrders} />
      <MoneyFlowChart moneyFlows={moneyFlows} />
      <MoneyFlowBar moneyFlow7d={moneyFlow7d} />
    </View>
  );
};
