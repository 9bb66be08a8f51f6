import { useStr } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { FSAActionFooter } from '../../../kit/buttons/FSAActionFooter';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';

interface OperationSheetProps extends PropsWithChildren {
  onCancel: () => void;
  /** The action of the confirm button. Without it, the button is disabled. */
  onCommit?: () => void;
  /**
   * If false, the confirm button only looks disabled: a press still calls `onCommit`, which shows
   * the error.
   */
  isReady?: boolean;
}

/** The layout of all sheets that change a running arbitrage bot. */
export const OperationSheet = ({
  onCancel,
  onCommit,
  isReady = true,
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
        onCommit={() => onCommit?.()}
        submitting={!onCommit}
        enableCommit={isReady && onCommit !== undefined}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
  // Leaves room for the first field's label, which overlaps the field's upper border.
  content: { gap: 14, paddingTop: 8 },
});
