import { type OverlayHandle, showOverlay } from '../dialogs/OverlayRoot';
import { type ToastPosition, ToastView } from './ToastView';
import { toastText } from './toastText';

const DURATION = 3000;
const BOTTOM: ToastPosition = { aboveBottom: 170 };

let shown: OverlayHandle | undefined;

/** Shows a note for a while. It takes the place of the note before, which would lie under it. */
export const baseToast = (
  message: unknown,
  position: ToastPosition,
  duration: number = DURATION,
): void => {
  shown?.destroy();
  const note = showOverlay(
    <ToastView
      text={toastText(message)}
      position={position}
      duration={duration}
      onHidden={() => note.destroy()}
    />,
  );
  shown = note;
};

export const toast = (message: unknown = '...', duration?: number): void =>
  baseToast(message, 'center', duration);

/** Money may be at work, and nobody can say how: it takes longer to read that than any other note. */
export const toastAnswerLost = (message: string): void => toast(message, 8000);

export const toastBottom = (message: unknown = '...'): void => baseToast(message, BOTTOM);
