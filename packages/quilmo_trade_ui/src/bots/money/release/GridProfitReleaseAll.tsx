/*
 * Lists the bots with their releasable profit as checkboxes and starts one common release for the
 * checked ones. The rows come from useAllReleaseProfit, while the state holds just the ids that
 * the user has unchecked; the checked rows are derived from both at each render. That derived list
 * feeds the checkboxes, the confirm button and the release, so the three can't disagree.
 * Confirming hands it to showBatchRelease and then dismisses the sheets.
 */
import {
  NumberCommonUtils,
  type ReleasableProfit,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PButton } from '../../../kit/buttons/PButton';
import { PButtonType } from '../../../kit/buttons/pButtonLook';
import { StoreLoadingView } from '../../../kit/feedback/StoreLoadingView';
import { useOnce } from '../../../kit/hooks/useOnce';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { MIN_PROFIT_WITHDRAWN_VALUE } from '../../types/tradeEnums';
import { showBatchRelease } from './BatchReleaseDialog';
import { coinDisplayName } from './releasable';
import { SelectorOption } from './SelectorOption';
import { SheetDesc } from './SheetDesc';
import { useAllReleaseProfit } from './useAllReleaseProfit';

/**
 * The bound is inclusive: an amount equal to the minimum counts as profit.
 */
const hasProfit = ({ maxAmount }: ReleasableProfit): boolean =>
  new SafeDecimal(maxAmount).greaterThanOrEqualTo(MIN_PROFIT_WITHDRAWN_VALUE);

/**
 * An amount below the minimum is shown as 0, in line with the row's disabled checkbox. The base
 * coin's name is looked up with the row's own quote coin, the withdrawn coin's name with the
 * default quote.
 */
const rowText = (row: ReleasableProfit): string => {
  const amount = hasProfit(row) ? NumberCommonUtils.toNormalPrice(row.maxAmount) : '0';
  const pair = `${coinDisplayName(row.base, row.quote)}/${row.quote}`;
  return `${pair}: ${amount} ${coinDisplayName(row.withdrawCurrency)}`;
};

/** The sheet where the user selects the bots whose profit is released together. */
export const GridProfitReleaseAll = ({ tradeApi }: { tradeApi: TradeAPIImpl }) => {
  const $st = useStr();
  const { text, textSoft, field } = useColours();
  const sheet = useAppSheet();
  const [isLoading, rows] = useAllReleaseProfit(tradeApi);
  // Keeping the unchecked ids instead of the checked ones makes each row with enough profit start
  // out checked once the rows arrive, without an effect that copies them into the state.
  const [uncheckedIds, setUncheckedIds] = useState<readonly string[]>([]);
  // Rows below the minimum are dropped here too, so they can't reach the release although their
  // ids were never unchecked.
  const checked = rows.filter((row) => hasProfit(row) && !uncheckedIds.includes(row.orderId));

  // Works from the latest ids, so quick presses in a row all count: from ['a'], pressing b gives
  // ['a', 'b'], and pressing a then gives ['b'].
  const toggle = ({ orderId }: ReleasableProfit) =>
    setUncheckedIds((before) =>
      before.includes(orderId) ? before.filter((id) => id !== orderId) : [...before, orderId],
    );
  // Only once: the button can still be pressed while the sheet slides away.
  const start = useOnce(() => {
    // The rows carry the amounts that were loaded with the list; they aren't loaded again here.
    showBatchRelease(checked, tradeApi, $st);
    sheet.dismissAll();
  });

  // The list needs no check of isLoading, because the hook returns an empty array while it loads.
  return (
    <View style={styles.page}>
      <SheetTitle title={$st('batch_release_profit')} />
      <SheetDesc desc={$st('batch_release_profit_desc')} />
      {isLoading && <StoreLoadingView style={styles.loading} />}
      {!isLoading && rows.length === 0 && (
        <View style={styles.empty}>
          <PText style={{ color: textSoft }}>{$st('no_data')}</PText>
        </View>
      )}
      {rows.length > 0 && (
        <>
          <SheetScrollView style={styles.list} contentContainerStyle={styles.rows}>
            {rows.map((row) => (
              <SelectorOption
                key={row.orderId}
                text={rowText(row)}
                orderInfo={row}
                onPress={toggle}
                checkedReleaseArr={checked}
                disabled={!hasProfit(row)}
              />
            ))}
          </SheetScrollView>
          <View style={styles.footer}>
            <PButton
              type={PButtonType.cancel}
              text={$st('button_cancel')}
              onPress={sheet.dismissAll}
              style={[styles.button, { backgroundColor: field }]}
              textStyle={{ color: text }}
            />
            <PButton
              type={PButtonType.primary}
              text={$st('grid_profit_extract_confirm')}
              onPress={start}
              disabled={checked.length === 0}
              style={styles.button}
            />
          </View>
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingBottom: Constants.safeBottom + 20 },
  loading: { marginTop: 60 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  list: { flex: 1, marginTop: 14 },
  rows: { paddingHorizontal: 24 },
  footer: { flexDirection: 'row', gap: 15, marginTop: 10, paddingHorizontal: 24 },
  button: { flex: 1 },
});
