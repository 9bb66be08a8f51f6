import { lazy, Suspense, useState } from 'react';
import type { BottomSheetProps } from './BottomSheet';

// Gestures and animations are half as large as the rest of the shell: the first sheet brings them.
const BottomSheet = lazy(() => import('./BottomSheet'));

export type { SnapPoint } from './BottomSheet';

export type ModalSheetProps = Omit<BottomSheetProps, 'onClosed'> & { onClosed?: () => void };

/**
 * A sheet over everything that its parent draws before it. Once closed it takes no room and no
 * memory; while it slides away it still shows what it last held.
 */
export const ModalSheet = ({ open, children, onClosed, ...props }: ModalSheetProps) => {
  const [present, setPresent] = useState(open);
  const [content, setContent] = useState(children);
  if (open && !present) setPresent(true);
  if (open && content !== children) setContent(children);

  if (!open && !present) return null;

  return (
    <Suspense>
      <BottomSheet
        {...props}
        open={open}
        onClosed={() => {
          setPresent(false);
          setContent(undefined);
          onClosed?.();
        }}
      >
        {open ? children : content}
      </BottomSheet>
    </Suspense>
  );
};
