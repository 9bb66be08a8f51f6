import { profitPerGridText, type UserParams } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { DetailLabelInput } from './DetailLabelInput';
import type { GridInputs } from './gridInputs';

interface GridRangeFieldsProps {
  params: UserParams;
  change: (changes: Partial<GridInputs>) => void;
  /** The allowed numbers of grids, which the label of the field shows. */
  gridRange?: string;
}

/** The fields for the price range and the number of grids. */
export const GridRangeFields = ({ params, change, gridRange = '2-150' }: GridRangeFieldsProps) => {
  const theme = useTheme();
  const $st = useStr();
  const { quote, baseDisplay: coin, precision = 0 } = params.symbol;
  const enter = $st('button_ok');
  const profitTitle = `${$st('trade_profit_per_grid_no_fee')}:`;
  const profit = profitPerGridText(params.profitPerGrid) || '--';
  const price = (
    id: 'trade_lower_price' | 'trade_upper_price',
    value: string,
    onTextChanged: (text: string) => void,
  ) => (
    <LabelInput2
      label={`${$st(id)}(${quote})`}
      tip={{ title: $st(id), content: $st(`${id}_desc`, { coin }), enter }}
      value={value}
      onTextChanged={onTextChanged}
      precision={precision}
      style={styles.price}
    />
  );
  return (
    <View style={styles.block}>
      <View style={styles.range}>
        {price('trade_lower_price', params.bottom, (lowerPrice) => change({ lowerPrice }))}
        {price('trade_upper_price', params.top, (upperPrice) => change({ upperPrice }))}
      </View>
      <DetailLabelInput
        theme={theme}
        label={`${$st('trade_grid_count')}(${gridRange})`}
        labelBG={coloursOf(theme).surface}
        tip={{ title: $st('trade_grid_count'), content: $st('trade_grid_count_desc'), enter }}
        value={params.count}
        onTextChanged={(count) => change({ count })}
        precision={0}
        activeBottomTitle={profitTitle}
        activeBottomDesc={profit}
        inactiveBottomTitle={profitTitle}
        inactiveBottomDesc={profit}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  block: { gap: 18 },
  range: { flexDirection: 'row', gap: 12 },
  price: { flex: 1 },
});
