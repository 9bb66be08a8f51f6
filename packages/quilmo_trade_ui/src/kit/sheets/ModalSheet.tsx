import { preloadableComponent, useColours } from '@kestrelvane/ui_base';
import {
  type ReactNode,
  Suspense,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingView } from '../feedback/LoadingView';
import { shieldTaps } from '../presses/ClosingShield';
import { ModalFocus } from '../widgets/ScreenLayer';
import { BackPressSheetContainer } from './BackPressSheetContainer';
import type { BottomSheetProps } from './BottomSheet';

// The sheet library is only loaded when it is needed: with its gestures and animations it is half
// as large as the rest of the first script, and no sheet is open at first.
const BottomSheet = preloadableComponent(() => import('./BottomSheet'));

/**
 * Loads the sheet library in advance, so that the first sheet opens at once, even without a
 * connection.
 */
export const preloadSheets = BottomSheet.preload;

export type { SnapPoint } from './BottomSheet';

export interface ModalSheetProps extends Omit<BottomSheetProps, 'onClosed'> {
  /** Called when the sheet has disappeared, whatever closed it. */
  onClosed?: () => void;
}

interface Sheet {
  /**
   * Counts how often the sheet has opened. As the React key, it makes each opening mount a new
   * sheet, because a closing one may fail to open again.
   */
  number: number;
  phase: 'absent' | 'open' | 'closing';
  content?: ReactNode;
}

const nextSheet = (sheet: Sheet, open: boolean, content: ReactNode): Sheet => {
  if (sheet.phase === 'closing') return sheet;
  if (!open) return sheet.phase === 'open' ? { ...sheet, phase: 'closing' } : sheet;
  return sheet.phase === 'open' && sheet.content === content
    ? sheet
    : { ...sheet, phase: 'open', content };
};

/** Stands for the sheet until its library has loaded. The back key closes it, too. */
const LoadingSheet = ({
  open,
  backdrop,
  onClosed,
}: Pick<BottomSheetProps, 'open' | 'backdrop' | 'onClosed'>) => {
  const { surface } = useColours();
  const reportClosed = useEffectEvent(onClosed);
  useEffect(() => {
    if (!open) reportClosed();
  }, [open]);
  return (
    <View style={styles.screen}>
      {backdrop}
      <View style={[styles.sheet, { backgroundColor: surface }]}>
        <BackPressSheetContainer>
          <LoadingView />
        </BackPressSheetContainer>
      </View>
    </View>
  );
};

/**
 * A sheet above everything that its parent renders before it. While the sheet slides away, it keeps
 * showing its last content. If `open` becomes true again meanwhile, a new sheet opens afterwards.
 */
export const ModalSheet = ({ open, children, onClosing, onClosed, ...props }: ModalSheetProps) => {
  const [lastSheet, setSheet] = useState<Sheet>({ number: 0, phase: 'absent' });
  const sheet = nextSheet(lastSheet, open, children);
  if (sheet !== lastSheet) setSheet(sheet);

  const isClosing = sheet.phase === 'closing';
  // Blocks taps before the sheet's backdrop disappears, so that they don't reach the screen below.
  // On a slow phone a normal effect would run too late.
  useLayoutEffect(() => {
    if (isClosing) shieldTaps();
  }, [isClosing]);

  if (sheet.phase === 'absent') return null;

  const isOpen = sheet.phase === 'open';
  const handleClosed = () => {
    // Makes up for a missing call: the library doesn't report the closing when the user pushes the
    // sheet down while it is still opening.
    if (isOpen) onClosing?.();
    setSheet({ number: sheet.number + 1, phase: 'absent' });
    onClosed?.();
  };

  return (
    <Suspense
      fallback={<LoadingSheet open={isOpen} backdrop={props.backdrop} onClosed={handleClosed} />}
    >
      <BottomSheet
        {...props}
        key={sheet.number}
        open={isOpen}
        onClosing={onClosing}
        onClosed={handleClosed}
      >
        {sheet.content}
      </BottomSheet>
      {isOpen && <ModalFocus />}
    </Suspense>
  );
};

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: { height: 200, borderTopLeftRadius: 24, borderTopRightRadius: 24 },
});
