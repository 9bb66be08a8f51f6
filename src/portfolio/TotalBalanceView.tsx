import { Text } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import type { AccountBalancePoint } from './portfolioRecords';

export interface TotalBalanceProps {
  /** In US dollars over all keys; absent while not known. */
  currentBalance: AccountBalancePoint | undefined;
  todayInitBalance: AccountBalancePoint | undefined;
  hideBalance: boolean;
  setHideBalance: (hidden: boolean) => void;
}

/** What the user owns and how much of it today has brought. */
export const TotalBalanceView = ({ currentBalance }: TotalBalanceProps) => (
  <View style={{ height: 50 }}>
    <Text>{currentBalance ? currentBalance.total : '-'}</Text>
  </View>
);
