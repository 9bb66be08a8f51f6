/*
 * Shows the chosen coins as bars above a footer with cancel and confirm. It holds no state and
 * sends nothing itself: cancel closes the sheets, and confirm hands control back to the caller.
 */
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { FSAActionFooter } from '../../../kit/buttons/FSAActionFooter';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { EntryBars } from '../coins/EntryBars';

interface SRCoinModifyDisplayProps {
  portfolio: readonly SRCoinEntry[];
  /**
   * The sheet does not close itself after this call. The caller has to dismiss it once the service
   * has answered, so that a failed change can be tried again from here.
   */
  onCommit: () => void;
}

/** Asks to confirm the new coins and percentages of a running basket before the bot trades. */
export const SRCoinModifyDisplay = ({ portfolio, onCommit }: SRCoinModifyDisplayProps) => {
  const $st = useStr();
  const sheet = useAppSheet();
  return (
    <View style={styles.page}>
      <SheetScrollView style={styles.scroll}>
        <SheetTitle title={$st('sr_order_change_coins_action_title')} />
        <EntryBars coins={portfolio} />
      </SheetScrollView>
      <FSAActionFooter
        cancelText={$st('trade_cancel')}
        commitText={$st('trade_enter')}
        onCancel={sheet.dismissAll}
        onCommit={onCommit}
        enableCommit
      />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
});
