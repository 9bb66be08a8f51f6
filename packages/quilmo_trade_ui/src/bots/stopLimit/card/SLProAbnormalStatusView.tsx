import type { OrderInnerStatus } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { OverlayView } from '../../../kit/widgets/OverlayView';
import { useEverySecond } from '../../card/cardClock';
import { checkSteps, enterStep, noSteps } from './slowSteps';

interface SLProAbnormalStatusViewProps {
  innerStatus?: OrderInnerStatus;
}

/**
 * Covers the card of a stop order that is stuck while it opens or closes. The stop button stays
 * free.
 */
export const SLProAbnormalStatusView = ({ innerStatus }: SLProAbnormalStatusViewProps) => {
  const $st = useStr();
  const [steps, setSteps] = useState(() => enterStep(noSteps, innerStatus, Date.now()));
  if (steps.status !== innerStatus) setSteps(enterStep(steps, innerStatus, Date.now()));
  useEverySecond((now) => setSteps((last) => checkSteps(last, now)));
  if (!steps.isSlow.opening && !steps.isSlow.closing) return null;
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
