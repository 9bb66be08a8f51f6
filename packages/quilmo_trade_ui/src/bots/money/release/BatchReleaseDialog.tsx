import type { ReleasableProfit, TradeAPIImpl, TransferRecord } from '@kestrelvane/trade_lib';
import { type Str, useColours, useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';
import { BehaviorSubject, type Observable, Subject, takeUntil } from 'rxjs';
import { PButton } from '../../../kit/buttons/PButton';
import { PButtonType } from '../../../kit/buttons/pButtonLook';
import { showOverlay } from '../../../kit/dialogs/OverlayRoot';
import { StoreLoadingView } from '../../../kit/feedback/StoreLoadingView';
import { toastBottom } from '../../../kit/feedback/toast';
import { shieldResult } from '../../../kit/presses/ClosingShield';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { showTakeProfit } from '../takeProfit/showTakeProfit';
import { batchRelease, releasedByCoin } from './batchRelease';
import { coinDisplayName } from './releasable';

/**
 * How long the overlay blocks the screen before the user may close it. The transfers continue after
 * that.
 */
const STOP_BUTTON_DELAY_MS = 8000;
/**
 * When profit in several coins was released, each coin is celebrated for this time before the next.
 */
const CELEBRATION_MS = 4000;

const celebrate = (released: readonly TransferRecord[]): void => {
  [...releasedByCoin(released)].forEach(([coin, amount], index) => {
    const show = () => showTakeProfit(amount, coinDisplayName(coin));
    if (index === 0) show();
    else setTimeout(show, index * CELEBRATION_MS);
  });
};

interface BatchReleaseDialogProps {
  /** The transfers that have succeeded so far. */
  released: Observable<readonly TransferRecord[]>;
  /** The number of bots whose profit is released. */
  total: number;
  onStop: () => void;
}

const BatchReleaseDialog = ({ released, total, onStop }: BatchReleaseDialogProps) => {
  const $st = useStr();
  const { brand } = useColours();
  const [success, setSuccess] = useState(0);
  const [canStop, setCanStop] = useState(false);

  useEffect(() => {
    const subscription = released.subscribe((records) => setSuccess(records.length));
    return () => subscription.unsubscribe();
  }, [released]);

  useEffect(() => {
    const stopButtonTimer = setTimeout(() => setCanStop(true), STOP_BUTTON_DELAY_MS);
    const backPress = BackHandler.addEventListener('hardwareBackPress', () => true);
    return () => {
      clearTimeout(stopButtonTimer);
      backPress.remove();
    };
  }, []);

  return (
    <View style={styles.overlay}>
      <StoreLoadingView color="white" showTipsText={false} style={styles.spinner} />
      <PText style={styles.progress}>{$st('batch_release_progress', { success, total })}</PText>
      {canStop && (
        <>
          <PText style={styles.tip}>{$st('stop_batch_release_tips')}</PText>
          <PButton
            type={PButtonType.primary}
            text={$st('batch_release_cancel')}
            onPress={onStop}
            style={styles.stop}
            textStyle={{ color: brand }}
          />
        </>
      )}
    </View>
  );
};

/**
 * Moves the profit of several bots to the user's account, and shows the progress above all screens:
 * the card that started the release may disappear meanwhile. Uses an overlay, because a dialog
 * closes when the user opens a notification.
 */
export const showBatchRelease = (
  rows: readonly ReleasableProfit[],
  tradeApi: TradeAPIImpl,
  $st: Str,
): void => {
  const released = new BehaviorSubject<readonly TransferRecord[]>([]);
  const stopped = new Subject<void>();
  const total = rows.length;
  const overlay = showOverlay(
    <BatchReleaseDialog released={released} total={total} onStop={() => stopped.next()} />,
  );
  batchRelease(rows, tradeApi)
    .pipe(takeUntil(stopped))
    .subscribe({
      next: (record) => released.next([...released.value, record]),
      complete: () => {
        overlay.destroy();
        shieldResult();
        celebrate(released.value);
        toastBottom($st('batch_release_success_toast', { success: released.value.length, total }));
      },
    });
};

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 40,
    backgroundColor: 'rgba(0, 0, 0, 0.85)',
  },
  spinner: { flexGrow: 0 },
  progress: {
    marginTop: 20,
    fontSize: 15,
    lineHeight: 22,
    fontWeight: Constants.bold,
    textAlign: 'center',
    color: 'white',
  },
  tip: { marginTop: 16, fontSize: 13, lineHeight: 19, textAlign: 'center', color: 'white' },
  stop: { width: 160, marginTop: 20, backgroundColor: '#26282C' },
});
