import { useEffect } from 'react';
import { Pressable, View } from 'react-native';
import type { BottomSheetProps } from '../BottomSheet';

/**
 * The sheet for component tests: without a layout the real one never ends its movements. This one
 * opens and closes at once, and a press on "drag away" does what a finger would.
 *
 *     vi.mock('…/sheets/BottomSheet', () => import('…/sheets/__fixtures__/BottomSheet'));
 */
export const BottomSheet = ({
  open,
  snapPoints,
  dragHandle = true,
  onClosing,
  onClosed,
  children,
}: BottomSheetProps) => {
  // biome-ignore lint/correctness/useExhaustiveDependencies: closing is what counts
  useEffect(() => {
    if (!open) onClosed();
  }, [open]);

  return (
    <View role="dialog" aria-label={`sheet at ${snapPoints.join(', ')}`}>
      {children}
      {dragHandle && <Pressable aria-label="drag away" onPress={onClosing} />}
    </View>
  );
};

export default BottomSheet;
