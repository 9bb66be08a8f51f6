import { OrderInnerStatus } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { OverlayView } from '../../../kit/widgets/OverlayView';
import { useNow } from '../../card/cardClock';

/** A stop order that takes longer than this for a step of opening or closing is stuck. */
const SLOW_AFTER_MS = 60 * 1000;

type Step = OrderInnerStatus | undefined;

const { prepare, validate, lockCurrency, destroyOrder, unlockCurrency } = OrderInnerStatus;
const { createOrder, checking, conditionLock, canceled, closed } = OrderInnerStatus;
const busySteps: readonly Step[] = [prepare, validate, lockCurrency, destroyOrder, unlockCurrency];
const doneSteps: readonly Step[] = [createOrder, checking, conditionLock, canceled, closed];

/**
 * Since when a stop order has been busy with a step of opening or closing; undefined when it has
 * finished. A stuck order stays stuck until then, even if it reaches another step.
 */
const busySince = (step: Step, lastSince?: number): number | undefined => {
  if (doneSteps.includes(step)) return undefined;
  const now = Date.now();
  const isStuck = lastSince !== undefined && now - lastSince > SLOW_AFTER_MS;
  return busySteps.includes(step) && !isStuck ? now : lastSince;
};

interface SLProAbnormalStatusViewProps {
  innerStatus?: OrderInnerStatus;
}

/**
 * Covers the card of a stop order that is stuck while it opens or closes. The stop button stays
 * free.
 */
export const SLProAbnormalStatusView = ({ innerStatus }: SLProAbnormalStatusViewProps) => {
  const $st = useStr();
  const now = useNow();
  const [{ step, since }, setStep] = useState(() => ({
    step: innerStatus,
    since: busySince(innerStatus),
  }));
  if (step !== innerStatus) setStep({ step: innerStatus, since: busySince(innerStatus, since) });
  if (!since || now - since <= SLOW_AFTER_MS) return null;
  return (
    <OverlayView modal={false} overlayOpacity={0.1}>
      <View style={styles.panel}>
        <OrderCardText fontSize={16} color="#FFFFFF" style={styles.text}>
          {$st('sl_pro_order_abnormal')}
        </OrderCardText>
        <OrderCardText fontSize={14} color="#FFFFFF" style={styles.text}>
          {$st('sl_pro_order_abnormal_status', { status: innerStatus?.toUpperCase() ?? '' })}
        </OrderCardText>
      </View>
    </OverlayView>
  );
};

/** The height of the card's buttons and the padding below them. */
const BUTTONS_HEIGHT = 54;

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: 60,
    bottom: BUTTONS_HEIGHT,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: 'rgba(0,0,0,0.8)',
  },
  text: { fontWeight: Constants.bold },
});
