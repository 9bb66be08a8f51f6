/*
 * Covers the card of a stopped bot with its name, a hint and two buttons, to delete or to recover
 * it. Both buttons go through `start`, which runs the given action behind a shared guard, shows a
 * spinner meanwhile and reports the outcome in a toast. The state `running` holds the texts of the
 * current action and is also the busy flag. The actions themselves come from the parent.
 */
import { type ExchangeOrder, ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { finalize, type Observable, take } from 'rxjs';
import { DecidingPressable } from '../../kit/buttons/DecidingPressable';
import { CircleSpinner } from '../../kit/feedback/CircleSpinner';
import { toast } from '../../kit/feedback/toast';
import { useOneAtATime } from '../../kit/hooks/useOneAtATime';
import { shieldResult } from '../../kit/presses/ClosingShield';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { OverlayView } from '../../kit/widgets/OverlayView';
import deleteIcon from '../../resource/images/icon/trade_bot_delete.png';
import recoverIcon from '../../resource/images/icon/trade_bot_recover.png';
import { getRecoverOrderTipMsg } from '../types/orderTexts';

/**
 * Deletes a stopped bot or starts it again, and emits whether that succeeded. Completes without a
 * value when the user declines.
 */
type RetryAction = (order: ExchangeOrder) => Observable<boolean>;

interface RetryOverlayProps {
  order: ExchangeOrder;
  title?: string;
  onDelete: RetryAction;
  onRecover: RetryAction;
}

/**
 * Text keys, which are translated only when shown. `RECOVERING` must have the same keys, since
 * `start` and the state use this object's type for both.
 */
const DELETING = {
  busyTip: 'grid_recover_deleting_tip',
  done: 'grid_recover_delete_ok',
  failed: 'grid_recover_delete_failed',
};
const RECOVERING = {
  busyTip: 'grid_recovering_tip',
  done: 'grid_recover_order_ok',
  failed: 'grid_recover_order_failed',
};

interface RoundButtonProps {
  icon: ImageSourcePropType;
  caption: string;
  /** The bot, which screen readers name after the caption. */
  botName: string;
  colour: string;
  onPress: () => void;
}

const RoundButton = ({ icon, caption, botName, colour, onPress }: RoundButtonProps) => (
  <DecidingPressable
    role="button"
    aria-label={`${caption}: ${botName}`}
    onPress={onPress}
    style={styles.choice}
  >
    <View style={[styles.circle, { backgroundColor: colour }]}>
      <Image source={icon} style={styles.icon} />
    </View>
    <OrderCardText fontSize={12} color="#FFFFFF" style={styles.caption}>
      {caption}
    </OrderCardText>
  </DecidingPressable>
);

export const RetryOverlay = ({ order, title, onDelete, onRecover }: RetryOverlayProps) => {
  const theme = useTheme();
  const $st = useStr();
  // Undefined while no action runs; the buttons are shown then.
  const [running, setRunning] = useState<typeof DELETING>();
  // One guard for both buttons. `setRunning` hides them only with the next render, which is too
  // late to stop two quick presses by itself.
  const guard = useOneAtATime();
  const { baseDisplay, base, quote, msg, exchangeTWAPOrder } = order;
  const botName = `${title ?? ''} (${baseDisplay}/${quote})`;
  // The coin that the hint names. A TWAP bot that sells SOL for USDT spends SOL; one that buys
  // spends USDT. Bots without a TWAP order count as spending the quote coin.
  const spentCoin = exchangeTWAPOrder?.side === ExchangeOrderSide.sell ? baseDisplay : quote;

  // Returns the press handler. Rendering calls `start` for both buttons, so the action must be
  // called only inside the handler.
  const start = (texts: typeof DELETING, action: RetryAction) => () => {
    const showResult = (isDone: boolean) => toast($st(isDone ? texts.done : texts.failed));
    // The request isn't cancelled on unmount: it continues when the user scrolls the card out of
    // view.
    guard(() => {
      // Set before the action is called, so that the spinner replaces the buttons from the start.
      setRunning(texts);
      // `take(1)` treats the first value as the result and ends the action even if its source
      // stays open. `finalize` runs after a result, after an error and after a completion without
      // a value, so the buttons return in each case. If the user declines, there is no value and
      // therefore no toast.
      return action(order).pipe(
        take(1),
        finalize(() => {
          // The buttons appear again, or the next bot's card.
          shieldResult();
          // Comes after the shield, so that the buttons can't return before it is up.
          setRunning(undefined);
        }),
      );
    }).subscribe({
      next: showResult,
      // `restoreOrder` shows failures itself if they are texts. Only the others are still to be
      // shown.
      error: (failure) => {
        // A text such as "not support recover" has already been shown, and a general toast would
        // replace it. Any other failure, such as an error object, gets the action's `failed` text,
        // just like an emitted `false`.
        if (typeof failure !== 'string') showResult(false);
      },
    });
  };

  return (
    <OverlayView overlayOpacity={0.8} style={styles.layer}>
      <View style={styles.column}>
        <OrderCardText fontSize={15} color="#FFFFFF" textAlign="center" style={styles.title}>
          {botName}
        </OrderCardText>
        <OrderCardText fontSize={13} color="#FFFFFF" textAlign="center" style={styles.tip}>
          {getRecoverOrderTipMsg(msg, base, spentCoin, $st)}
        </OrderCardText>
        {running ? (
          <View style={styles.busy}>
            <CircleSpinner size={40} color="#FFFFFF" />
            <OrderCardText fontSize={12} color="#FFFFFF">
              {$st(running.busyTip)}
            </OrderCardText>
          </View>
        ) : (
          <View style={styles.choices}>
            <RoundButton
              icon={deleteIcon}
              caption={$st('grid_detail_delete')}
              botName={botName}
              colour="#191C26"
              onPress={start(DELETING, onDelete)}
            />
            <RoundButton
              icon={recoverIcon}
              caption={$st('grid_detail_recover')}
              botName={botName}
              colour={theme.colorAccent}
              onPress={start(RECOVERING, onRecover)}
            />
          </View>
        )}
      </View>
    </OverlayView>
  );
};

/**
 * In `column`, the insets of 20 must follow the spread of `absoluteFill`, whose zeros would
 * otherwise override them. The radius of `circle` is half its size of 70, which makes it round.
 */
const styles = StyleSheet.create({
  layer: { left: 10, right: 10, bottom: 10, borderRadius: 16 },
  column: {
    ...StyleSheet.absoluteFill,
    top: 20,
    right: 20,
    bottom: 20,
    left: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { fontWeight: '700' },
  tip: { marginTop: 20 },
  busy: { alignItems: 'center', gap: 15, marginTop: 20 },
  choices: { flexDirection: 'row', gap: 40, marginTop: 20 },
  choice: { alignItems: 'center' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 70,
    height: 70,
    borderRadius: 35,
  },
  icon: { width: 30, height: 30 },
  caption: { marginTop: 15 },
});
