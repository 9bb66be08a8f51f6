import { useStyle } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { View } from 'react-native';
import { PText } from '../../kit/text/PText';
import { ManualTradeQuantityTags } from '../manualTradeConstants';
import { buyandSellViewStyle } from './buyandSellViewStyle';

/** Chips such as "25%", which fill in a quantity for this part of the available balance. */
export const useInvestPercentTags = () => {
  const styles = useStyle(buyandSellViewStyle);
  return useMemo(
    () =>
      ManualTradeQuantityTags.names.map((name) => (
        <View key={name} style={styles.tag}>
          <PText style={styles.tagText}>{name}</PText>
        </View>
      )),
    [styles],
  );
};
