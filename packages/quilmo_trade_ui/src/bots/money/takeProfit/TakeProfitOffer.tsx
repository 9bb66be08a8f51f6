import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { type PropsWithChildren, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { toast } from '../../../kit/feedback/toast';
import { useOnce } from '../../../kit/hooks/useOnce';
import { shieldResult } from '../../../kit/presses/ClosingShield';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { UiUtils } from '../../../kit/text/UiUtils';
import { OverlayView } from '../../../kit/widgets/OverlayView';
import profitPicture from '../../../resource/images/take_profit.png';
import lossPicture from '../../../resource/images/take_profit_confirm_loss.png';
import { exactFigure } from '../../card/exactFigure';
import type { OrderCardProps } from '../../card/OrderCardProps';
import { showTakeProfit } from './showTakeProfit';

/** Whether the bot has sold its coins and the user hasn't confirmed the result yet. */
const needsConfirmation = ({
  state,
  exchangeSmartTradeOrder: trade,
  exchangeTrailingStopLimitOrder: trailing,
}: ExchangeOrder): boolean => {
  const isConfirmed = Boolean(trade ? trade.profitTaken : trailing?.profit_taken);
  if (state === ExchangeOrderStatus.filled) return !isConfirmed;
  return state === ExchangeOrderStatus.canceled && trade?.convertCoin === true && !isConfirmed;
};

interface ProfitOffer {
  isOpen: boolean;
  close(): void;
}

/**
 * Whether the bot has ended and its card still asks the user to take note of the result: "Take the
 * profit" or "Confirm the loss".
 */
export const useProfitOffer = (order: ExchangeOrder): ProfitOffer => {
  const [isClosed, setClosed] = useState(false);
  return { isOpen: !isClosed && needsConfirmation(order), close: () => setClosed(true) };
};

interface TakeProfitOfferProps extends PropsWithChildren, Pick<OrderCardProps, 'takeProfit'> {
  offer: ProfitOffer;
  orderId: string;
  profit: number;
  coin: string;
  /** Whether a result of 0 counts as a loss. */
  isZeroLoss?: boolean;
}

/** Covers the card of a finished bot until the user has confirmed its profit or loss. */
export const TakeProfitOffer = ({
  offer,
  orderId,
  profit,
  coin,
  takeProfit,
  isZeroLoss = false,
  children,
}: TakeProfitOfferProps) => {
  const $st = useStr();
  const { rise, fall, surface } = useColours();
  const take = useOnce(() => {
    // Further taps would close the celebration, or press what this offer has covered.
    shieldResult();
    // If the service doesn't record the confirmation, the bot's card asks again the next time it is
    // opened.
    takeProfit?.(orderId).subscribe({ error: () => {} });
    if (profit >= 0) {
      showTakeProfit(exactFigure(profit).toNumber(), coin, offer.close);
    } else {
      toast($st('trailing_stop_limit_confirm_the_loss_toast'));
      offer.close();
    }
  });
  if (!offer.isOpen) return null;

  const isLoss = isZeroLoss ? profit <= 0 : profit < 0;

  return (
    <OverlayView overlayOpacity={0.7} style={styles.layer}>
      <View style={[styles.summary, { backgroundColor: surface }]}>{children}</View>
      <TouchableOpacity decides onPress={take} touchViewStyle={styles.column} style={styles.answer}>
        <Image source={isLoss ? lossPicture : profitPicture} style={styles.picture} />
        <View style={[styles.pill, { backgroundColor: profit > 0 ? rise : fall }]}>
          <PText style={styles.text}>
            {$st(
              isLoss
                ? 'trailing_stop_limit_confirm_the_loss'
                : 'trailing_stop_limit_take_the_profit',
            )}
          </PText>
        </View>
      </TouchableOpacity>
    </OverlayView>
  );
};

/**
 * The minimum height of a card that asks the user to confirm a profit or loss: room for the summary
 * and the button below it.
 */
export const OFFER_HEIGHT = 300;

const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-end', borderRadius: 3 },
  // Lies above the card's own summary, which the dark layer makes hard to read.
  summary: { position: 'absolute', top: 60, left: 12, right: 12, borderRadius: 12 },
  column: { flexDirection: 'column' },
  answer: { alignItems: 'center', marginBottom: 12 },
  picture: { width: UiUtils.autoWidth(144), height: UiUtils.autoWidth(110) },
  pill: {
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: 28,
    borderRadius: 18,
  },
  text: { fontSize: 14, fontWeight: Constants.bold, color: '#FFFFFF' },
});
