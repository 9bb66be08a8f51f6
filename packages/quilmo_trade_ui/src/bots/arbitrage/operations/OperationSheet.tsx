import { useStr } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { FSAActionFooter } from '../../../kit/buttons/FSAActionFooter';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';

interface OperationSheetProps extends PropsWithChildren {
  onCancel: () => void;
  onCommit: () => void;
  /** Blocks the button that confirms. */
  isBlocked?: boolean;
  /** Only greys the button: a press still arrives, and tells what is missing. */
  isReady: boolean;
}

/** The frame of every sheet that changes a running arbitrage bot. */
export const OperationSheet = ({
  onCancel,
  onCommit,
  isBlocked,
  isReady,
  children,
}: OperationSheetProps) => {
  const $st = useStr();
  return (
    <View style={styles.page}>
      <SheetScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        {children}
      </SheetScrollView>
      <FSAActionFooter
        cancelText={$st('trade_cancel')}
        commitText={$st('trade_enter')}
        onCancel={onCancel}
        onCommit={onCommit}
        submitting={isBlocked}
        enableCommit={isReady}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
  // Labels lie on the upper edge of their fields.
  content: { gap: 14, paddingTop: 8 },
});
