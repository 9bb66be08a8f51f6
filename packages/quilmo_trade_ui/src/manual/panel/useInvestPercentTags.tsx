import { useStyle } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { View } from 'react-native';
import { PText } from '../../kit/text/PText';
import { ManualTradeQuantityTags } from '../manualTradeConstants';
import { buyandSellViewStyle } from './buyandSellViewStyle';

/** The chips that fill a quantity with a share of what is available. */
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
