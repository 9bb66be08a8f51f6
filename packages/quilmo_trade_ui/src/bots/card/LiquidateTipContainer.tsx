/*
 * Shows a liquidation warning on a running bot's card and keeps the space reserved for it in step.
 * `liquidationTip` decides from the order and the latest price whether there is a text; without
 * one, nothing is drawn and the extra height is set back to 0.
 */
import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { CoverablePressable } from '../../kit/widgets/Coverable';
import warning from '../../resource/images/icon/grid_leverage_tip.png';
import { isLeveragedGrid } from '../types/leveragedGrids';
import { liquidationTip } from './liquidationTip';
import { OrderCardTip, type OrderCardTipProps } from './OrderCardTip';

interface LiquidateTipContainerProps
  extends Pick<OrderCardTipProps, 'setExtraTipHeight' | 'imageShow'> {
  tickerLatest?: string;
  order: ExchangeOrder;
  isRunning: boolean;
}

/**
 * Warns that a bot is close to its liquidation. For a leveraged grid, a tap opens the page where
 * the user can add margin.
 */
export const LiquidateTipContainer = ({
  tickerLatest,
  order,
  isRunning,
  setExtraTipHeight,
  imageShow,
}: LiquidateTipContainerProps) => {
  const $st = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // A stopped bot gets no tip, whatever its last price was.
  const tip = isRunning ? liquidationTip(order, tickerLatest, $st) : undefined;
  // The effect depends on this boolean rather than on the text, so a new wording does not run it
  // again.
  const isNearLiquidation = tip !== undefined;

  // Must stay above the early return, because hooks have to run in the same order on every render.
  // `OrderCardTip` is not mounted without a tip, so the height is cleared here.
  useEffect(() => {
    if (!isNearLiquidation) setExtraTipHeight?.(0);
  }, [isNearLiquidation, setExtraTipHeight]);

  if (!isNearLiquidation) return null;
  // Both conditions must hold; otherwise the warning still shows but has no press handler.
  const canAddMargin =
    order.state === ExchangeOrderStatus.submitted && isLeveragedGrid(order.orderType);
  const addMargin = () =>
    navigation.navigate('MarginSetting', { orderId: order.id, orderInfo: order });
  return (
    <CoverablePressable onPress={canAddMargin ? addMargin : undefined}>
      <OrderCardTip
        tipContent={tip}
        tipIcon={warning}
        imageShow={imageShow}
        setExtraTipHeight={setExtraTipHeight}
      />
    </CoverablePressable>
  );
};
