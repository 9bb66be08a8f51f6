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

/**
 * The message that an order's outcome is unknown is long and matters, so it stays longer than
 * others.
 */
export const toastAnswerLost = (message: string): void => toast(message, 8000);

export const toastBottom = (message: unknown = '...'): void => baseToast(message, BOTTOM);
