import { loadWithRetry } from '@kestrelvane/ui_base';
import { lazy, type ReactNode, Suspense, useLayoutEffect, useState } from 'react';
import { shieldTaps } from '../widgets/ClosingShield';
import { ModalFocus } from '../widgets/ScreenLayer';
import type { BottomSheetProps } from './BottomSheet';

// The sheet library (gestures and animations) is half as large as the rest of the first script, and
// no sheet is open at first.
const loadBottomSheet = () => import('./BottomSheet');
const BottomSheet = lazy(() => loadWithRetry(loadBottomSheet));

/** So that the first sheet rises at once, also when the connection is lost by then. */
export const preloadSheets = () => loadWithRetry(loadBottomSheet);

export type { SnapPoint } from './BottomSheet';

export interface ModalSheetProps extends Omit<BottomSheetProps, 'onClosed'> {
  /** The sheet has gone, whatever closed it. */
  onClosed?: () => void;
}

interface Sheet {
  /** Each opening has a sheet of its own: one that has begun to close can't be trusted to return. */
  number: number;
  phase: 'absent' | 'open' | 'closing';
  content?: ReactNode;
}

const follow = (sheet: Sheet, open: boolean, content: ReactNode): Sheet => {
  if (sheet.phase === 'closing') return sheet;
  if (!open) return sheet.phase === 'open' ? { ...sheet, phase: 'closing' } : sheet;
  return sheet.phase === 'open' && sheet.content === content
    ? sheet
    : { ...sheet, phase: 'open', content };
};

/**
 * A sheet over everything that its parent draws before it. While it slides away it still shows what
 * it last held; then it is gone, and one that was asked for meanwhile takes its place.
 */
export const ModalSheet = ({ open, children, onClosing, onClosed, ...props }: ModalSheetProps) => {
  const [held, setSheet] = useState<Sheet>({ number: 0, phase: 'absent' });
  const sheet = follow(held, open, children);
  if (sheet !== held) setSheet(sheet);

  const isClosing = sheet.phase === 'closing';
  // Before the screen is drawn without the sheet's backdrop: a slow phone takes long to go on.
  useLayoutEffect(() => {
    if (isClosing) shieldTaps();
  }, [isClosing]);

  if (sheet.phase === 'absent') return null;

  return (
    <Suspense>
      <BottomSheet
        {...props}
        key={sheet.number}
        open={sheet.phase === 'open'}
        onClosing={onClosing}
        onClosed={() => {
          // Pushed all the way down while it was still rising: no movement has announced the end.
          if (sheet.phase === 'open') onClosing?.();
          setSheet({ number: sheet.number + 1, phase: 'absent' });
          onClosed?.();
        }}
      >
        {sheet.content}
      </BottomSheet>
      {sheet.phase === 'open' && <ModalFocus />}
    </Suspense>
  );
};
