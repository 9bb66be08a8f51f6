/*
 * Shows the profit that a bot can release and how it is worked out, and transfers it on request.
 * `useReleasableProfit` supplies the bot, its buys and its profit, from which the amount and the
 * breakdown are derived on each render. A press goes through `release` and the guard to
 * `transferProfit`, and `watchTransfer` then turns the receipt into a record of the outcome.
 * Success, rejection and error all pass through `end`, which clears the submitting state and
 * fetches the figures again.
 */
import {
  type ExchangeOrder,
  NumberCommonUtils,
  type TradeAPIImpl,
  TransferType,
} from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { switchMap, take } from 'rxjs';
import { FSAActionFooter } from '../../../kit/buttons/FSAActionFooter';
import { LoadingView } from '../../../kit/feedback/LoadingView';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useOneAtATime } from '../../../kit/hooks/useOneAtATime';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { PText } from '../../../kit/text/PText';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { showTakeProfit } from '../takeProfit/showTakeProfit';
import { toastTransferFailure } from '../transferFailure';
import { watchTransfer } from '../transferWaits';
import { isReleasable, releaseAmount, releaseBreakdown } from './releasable';
import { useReleasableProfit } from './useReleasableProfit';

interface GridProfitReleaseProps {
  /**
   * The bot to start with. The figures on the sheet and the request use the copy that
   * `useReleasableProfit` returns.
   */
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
}

/** The sheet that moves all the profit of one bot to its owner's account. */
export const GridProfitRelease = ({ order, tradeApi }: GridProfitReleaseProps) => {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const { order: bot, buys, profit, transfers, refetch } = useReleasableProfit(order, tradeApi);
  const [isSubmitting, setSubmitting] = useState(false);
  // `isSubmitting` changes only with the next render, so two presses in one tick would both see it
  // as false. The guard lets just the first of them start a transfer.
  const guard = useOneAtATime();
  const { id, orderType, quote } = bot;
  // Stays undefined until the profit is known. `release` tells this apart from a known amount that
  // can't be released, which gets a toast.
  const amount = profit && releaseAmount(profit);
  const canRelease = amount !== undefined && isReleasable(amount);
  // Depends on the buys, not on the profit. Until they are there, the loading view stands in for
  // the rows.
  const breakdown = buys && releaseBreakdown(bot, buys, $st);

  // Runs before the result is shown, whatever it is, because a transfer can change what is left to
  // release.
  const end = () => {
    setSubmitting(false);
    refetch();
  };
  const release = () => {
    if (amount === undefined) return;
    if (!canRelease) {
      toast($st('transfer_profit_error_no_support'));
      return;
    }
    // Fixed at the moment of the press, so a failure is explained with the amount that was sent,
    // even if newer figures have arrived since.
    const request = { type: TransferType.profit, direction: 'out', amount, coin: quote } as const;
    // The transfer continues when the sheet is closed, so that the result is always shown.
    guard(() => {
      setSubmitting(true);
      // The receipt isn't the outcome, which arrives later as a record with a status. The first
      // `take(1)` makes one receipt start one watch, and the second ends the stream at the first
      // record, so `next` runs at most once per press. The query is passed as a function, which
      // lets `watchTransfer` decide when to call it.
      return withProgress(() =>
        tradeApi.transferProfit(orderType, id, request).pipe(
          take(1),
          switchMap((receipt) =>
            watchTransfer(() => tradeApi.queryTransferRecord(orderType, id), receipt, transfers),
          ),
          take(1),
        ),
      );
    }).subscribe({
      // A record may also report a failed transfer, so the status decides. The amount in the
      // record takes precedence: if 5 was requested and the record says '4.9', then 4.9 is
      // celebrated, and 5 only if the record has no amount.
      next: (record) => {
        end();
        if (record.status === 'success') showTakeProfit(Number(record.amount ?? amount), quote);
        else {
          const { error = '' } = record;
          toast(ParseErrorUtils.queryFsaOperationError(TransferType.profit, error, $st));
        }
      },
      // Reached when the request or the watch itself fails. A transfer that ends without success,
      // but with a record, goes through `next`.
      error: (failure) => {
        end();
        toastTransferFailure(bot, request, failure, $st);
      },
    });
  };

  return (
    <View style={styles.page}>
      <SheetTitle title={$st('grid_pro_profit_extract')} />
      <SheetScrollView style={styles.scroll}>
        <PText style={styles.amount}>
          {`${profit ? NumberCommonUtils.toNormalPrice(profit) : UNKNOWN_FIGURE} ${quote}`}
        </PText>
        <PText style={styles.text}>{$st('profit_release_bottom_1')}</PText>
        <PText style={styles.heading}>{$st('grid_detail_profit_withdrawn')}</PText>
        <PText style={styles.text}>{breakdown?.formula}</PText>
        {!breakdown && <LoadingView />}
        {breakdown?.rows.map(({ title, value }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two rows may share a title, and none moves
          <View key={index} style={styles.row}>
            <OrderCardText fontSize={13} color={styles.text.color} style={styles.title}>
              {title}
            </OrderCardText>
            <OrderCardText fontFamily="medium" fontSize={13} color={styles.heading.color}>
              {value}
            </OrderCardText>
          </View>
        ))}
      </SheetScrollView>
      <FSAActionFooter
        cancelText={$st('button_cancel')}
        commitText={$st('grid_profit_extract_confirm')}
        onCancel={sheet.dismissAll}
        onCommit={release}
        submitting={isSubmitting}
        enableCommit={canRelease}
      />
    </View>
  );
};

/**
 * The breakdown rows read the colours of `text` and `heading` back from these styles and pass them
 * on as props, so both entries must keep a `color`.
 */
const createStyles = (theme: ThemeData) => {
  const { rise, text, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1, paddingHorizontal: 24 },
    scroll: { flex: 1 },
    amount: {
      marginBottom: 10,
      fontSize: 28,
      lineHeight: 36,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: rise,
    },
    text: { fontSize: 13, lineHeight: 19, color: textSoft },
    heading: {
      marginTop: 16,
      marginBottom: 6,
      fontSize: 15,
      lineHeight: 21,
      fontWeight: Constants.bold,
      color: text,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 10 },
    title: { flex: 1 },
  });
};
