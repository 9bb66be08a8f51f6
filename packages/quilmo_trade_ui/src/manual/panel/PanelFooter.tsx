/*
 * Draws the end of an order panel: a row with the available balance and a button whose text and
 * colour depend on the side. A press goes straight to `onPress`, and the footer checks no input
 * itself.
 */
import { useColours, useStr, useTheme } from '@kestrelvane/ui_base';
import { BalanceInfoRow } from '../../bots/create/BalanceInfoRow';
import { showLeverageCoinLimitInfo } from '../../bots/create/showLeverageCoinLimitInfo';
import { TradeButton } from '../../kit/buttons/TradeButton';
import type { ManualPanelProps } from './ManualPanelProps';

interface PanelFooterProps extends Pick<ManualPanelProps, 'isBuy' | 'leverageCoinInfo'> {
  /** The available balance with its coin: "12.5 USDT". */
  available: string;
  onPress: () => void;
}

export const PanelFooter = ({ isBuy, leverageCoinInfo, available, onPress }: PanelFooterProps) => {
  const str = useStr();
  const theme = useTheme();
  const { rise, fall } = useColours();
  // The tips need both a purchase and quota data. Without the data their text would be "0 USDT",
  // but then `isShowTips` is false.
  return (
    <>
      <BalanceInfoRow
        title={str('grid_balance_available')}
        content={available}
        isShowTips={isBuy && leverageCoinInfo !== undefined}
        tipsShowText={`${leverageCoinInfo?.quota ?? 0} USDT`}
        onTipsPress={() => showLeverageCoinLimitInfo(leverageCoinInfo, str, theme)}
      />
      <TradeButton
        text={str(isBuy ? 'trade_buy' : 'trade_sell')}
        style={{ backgroundColor: isBuy ? rise : fall }}
        onPress={onPress}
      />
    </>
  );
};
