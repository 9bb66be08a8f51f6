import { useEffect } from 'react';
import { Pressable, View } from 'react-native';
import type { BottomSheetProps } from '../BottomSheet';

/**
 * Replaces the sheet in component tests, where the real one never finishes its animations, because
 * nothing has a size. This sheet opens and closes at once, and a press on "drag away" stands for
 * dragging it down.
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when `open` changes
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
