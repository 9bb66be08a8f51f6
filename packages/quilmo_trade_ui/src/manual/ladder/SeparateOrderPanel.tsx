/*
 * Renders the form of a ladder and passes what the user enters to `useLadder`, which supplies the
 * values, the spacing type and the submission. Each input sends a partial change, and the next
 * render shows the `params` that the hook returns, including the volume and the available balance.
 * The spacing is chosen in a sheet of its own, opened from a tag in the input of the count.
 */
import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Keyboard, View } from 'react-native';
import { useLadder } from '../../bots/ladder/form/useLadder';
import { LabelInput2 } from '../../kit/inputs/LabelInput2';
import { StackBottomSheetType, useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { PText } from '../../kit/text/PText';
import { UiUtils } from '../../kit/text/UiUtils';
import { FractionSlider } from '../../kit/widgets/FractionSlider';
import arrowDown from '../../resource/images/icon/arrow_down.png';
import { buyandSellViewStyle } from '../panel/buyandSellViewStyle';
import type { OrderPanelProps } from '../panel/ManualPanelProps';
import { PanelFooter } from '../panel/PanelFooter';
import { GridTypeBottomSheet } from './GridTypeBottomSheet';

/** Places a ladder: two to ten limit orders, spread between two prices. */
export const SeparateOrderPanel = ({ isBuy, ...panel }: OrderPanelProps) => {
  const { leverageCoinInfo, symbol } = panel;
  // `precision` goes to the two price inputs and `amount` to the quantity per order. A pair that
  // lacks them falls back to 0.
  const { baseDisplay, quote, precision = 0, amount = 0 } = symbol;
  const str = useStr();
  const styles = useStyle(buyandSellViewStyle);
  const appSheet = useAppSheet();
  // `side` stands after the spread, so it wins over a property of the same name in `panel`.
  const { params, change, gridType, setGridType, submit } = useLadder({
    ...panel,
    $st: str,
    side: isBuy ? ExchangeOrderSide.buy : ExchangeOrderSide.sell,
  });

  // Closes the keyboard first, so that it doesn't compete with the sheet for space. The sheet gets
  // the spacing type of this moment, which is enough because a choice closes it.
  const openGridTypes = () => {
    Keyboard.dismiss();
    appSheet.present(
      StackBottomSheetType.custom,
      <GridTypeBottomSheet selectItem={gridType} onPressItem={setGridType} />,
      [UiUtils.autoHeight(470)],
    );
  };

  const minText = str('trade_invest_range_min', { min: params.minInvest });
  // This is the single tag of the count input, so `openGridTypes` can ignore the index that it is
  // called with.
  const spacing = (
    <View style={styles.gridType}>
      <PText style={styles.gridTypeText}>{str(gridType.name)}</PText>
      <Image source={arrowDown} style={styles.gridTypeArrow} />
    </View>
  );
  // `source` tells the hook whether the quantity was typed or set by the slider. The slider shows
  // `investPercent` but reports `investFraction`, so the two names can't be swapped. Purchases
  // show their balance in the quote currency, sales in the base currency.
  return (
    <View style={styles.panel}>
      <View style={styles.inputs}>
        <LabelInput2
          label={`${str('trade_lower_price')} ${quote}`}
          value={params.bottom}
          onTextChanged={(bottom) => change({ bottom })}
          precision={precision}
          style={styles.half}
        />
        <LabelInput2
          label={`${str('trade_upper_price')} ${quote}`}
          value={params.top}
          onTextChanged={(top) => change({ top })}
          precision={precision}
          style={styles.half}
        />
      </View>
      <LabelInput2
        label={`${str('trade_grid_count')} 2-10`}
        value={params.count}
        onTextChanged={(count) => change({ count })}
        precision={0}
        tag={[spacing]}
        onSelectTagIndex={openGridTypes}
      />
      <LabelInput2
        label={`${str('grid_investment_quantity_per_grid')} (${minText})`}
        value={params.perAmount}
        onTextChanged={(perAmount) => change({ perAmount, source: 'text' })}
        precision={amount}
      />
      <View style={styles.row}>
        <PText style={styles.title}>{str('trade_vol')}</PText>
        <PText style={styles.content}>{`= ${params.volume} ${quote}`}</PText>
      </View>
      <FractionSlider
        title={str('grid_balance_available')}
        fraction={params.investPercent}
        onMoved={(investFraction) => change({ investFraction, source: 'slider' })}
      />
      <PanelFooter
        isBuy={isBuy}
        leverageCoinInfo={leverageCoinInfo}
        available={`${params.available} ${isBuy ? quote : baseDisplay}`}
        onPress={submit}
      />
    </View>
  );
};
