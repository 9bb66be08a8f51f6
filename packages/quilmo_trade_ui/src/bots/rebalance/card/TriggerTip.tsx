/*
 * Renders a pressable tip for an order card that tells how many coins have a trigger condition. A
 * press opens a bottom sheet with `SROrderTriggerView`, which gets the same coins and quote, so
 * the number on the card matches the rows in the sheet.
 */
import type { SmartRebalanceCoin } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { StackBottomSheetType, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { UiUtils } from '../../../kit/text/UiUtils';
import { CoverablePressable } from '../../../kit/widgets/Coverable';
import arrow from '../../../resource/images/arrow_right_16.png';
import waits from '../../../resource/images/icon/grid_condition.png';
import { OrderCardTip, TIP_COLOUR } from '../../card/OrderCardTip';
import { SROrderTriggerView } from './SROrderTriggerView';

interface TriggerTipProps {
  coins: readonly SmartRebalanceCoin[];
  quote: string;
}

/**
 * An empty list isn't caught: the tip would then show a count of 0, so hiding it is up to the
 * caller.
 */
export const TriggerTip = ({ coins, quote }: TriggerTipProps) => {
  const $st = useStr();
  const sheet = useAppSheet();
  // Creates the sheet's content at the moment of the press, from the coins and quote of the
  // current render. Later renders of the tip don't change the props of that element.
  const showPrices = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <SROrderTriggerView quote={quote} triggerCoins={coins} />,
      [UiUtils.autoHeight(375)],
    );
  return (
    <CoverablePressable onPress={showPrices}>
      <OrderCardTip
        tipContent={$st('sr_order_condition_des', { count: coins.length })}
        tipIcon={waits}
        rightContent={
          <View style={styles.link}>
            <OrderCardText fontSize={12} lineHeight={17} color={TIP_COLOUR}>
              {$st('sr_condition_tip_detail')}
            </OrderCardText>
            <Image source={arrow} style={styles.arrow} />
          </View>
        }
      />
    </CoverablePressable>
  );
};

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', marginLeft: 8 },
  arrow: { width: 14, height: 14, tintColor: TIP_COLOUR },
});
