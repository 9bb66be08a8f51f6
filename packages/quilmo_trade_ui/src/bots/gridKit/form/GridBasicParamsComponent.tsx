/*
 * Shows the two price fields side by side and the number of grids below them. The texts are owned
 * by the parent, and edits go straight to its setters without a check here. The profit per grid
 * stands under the number of grids and is passed for both the filled and the empty state, so it
 * stays visible when that field is cleared.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { DetailLabelInput } from './DetailLabelInput';

interface GridBasicParamsProps {
  themeData: ThemeData;
  $st: Str;
  symbol: ExchangeSymbol;
  lowerPrice: string;
  upperPrice: string;
  grids: string;
  setLowerPrice: (text: string) => void;
  setUpperPrice: (text: string) => void;
  setGrids: (text: string) => void;
  /** The allowed numbers of grids, such as "2-150", which the label of the field shows. */
  gridRange?: string;
  profitPerGrid?: string;
}

/** The fields for the price range and the number of grids. */
export const GridBasicParamsComponent = ({
  themeData,
  $st,
  symbol,
  lowerPrice,
  upperPrice,
  grids,
  setLowerPrice,
  setUpperPrice,
  setGrids,
  gridRange = '2-150',
  profitPerGrid,
}: GridBasicParamsProps) => {
  const { quote, baseDisplay: coin, precision = 0 } = symbol;
  const enter = $st('button_ok');
  const profitTitle = `${$st('trade_profit_per_grid_no_fee')}:`;
  // `||` instead of `??`, so that an empty text becomes "--", too, and not only a missing one.
  const profit = profitPerGrid || '--';
  // The id serves as the translation key of the title and, with "_desc" added, of the help text.
  // Called as a function, so that the fields aren't remounted on each render.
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
        {price('trade_lower_price', lowerPrice, setLowerPrice)}
        {price('trade_upper_price', upperPrice, setUpperPrice)}
      </View>
      <DetailLabelInput
        theme={themeData}
        label={`${$st('trade_grid_count')}(${gridRange})`}
        labelBG={coloursOf(themeData).surface}
        tip={{ title: $st('trade_grid_count'), content: $st('trade_grid_count_desc'), enter }}
        value={grids}
        onTextChanged={setGrids}
        precision={0}
        activeBottomTitle={profitTitle}
        activeBottomDesc={profit}
        inactiveBottomTitle={profitTitle}
        inactiveBottomDesc={profit}
      />
    </View>
  );
};

/**
 * Two prices share a row from 120 + 12 + 120 = 252 points of width. Below that the second one
 * wraps, and `rowGap` then equals the gap between the other fields.
 */
const styles = StyleSheet.create({
  block: { gap: 18 },
  range: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 18 },
  // On an enlarged page, the fields stand one below the other: a price needs 68 points beside the "?".
  price: { flex: 1, minWidth: 120 },
});
