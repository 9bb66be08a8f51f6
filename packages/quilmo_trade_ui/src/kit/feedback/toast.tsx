import { AccessibilityInfo } from 'react-native';
import { type OverlayHandle, showOverlay } from '../dialogs/OverlayRoot';
import { Constants } from '../text/Constants';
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
  const text = toastText(message);
  const note = showOverlay(
    <ToastView
      text={text}
      position={position}
      duration={duration}
      onHidden={() => note.destroy()}
    />,
    'nonModal',
  );
  shown = note;
  // Android reads out what `ToastView` marks as live; iPhones don't know such marks.
  if (!Constants.isAndroid) AccessibilityInfo.announceForAccessibility(text);
};

export const toast = (message: unknown = '...', duration?: number): void =>
  baseToast(message, 'center', duration);

/**
 * The message that an order's outcome is unknown is long and matters, so it stays longer than
 * others.
 */
export const toastAnswerLost = (message: string): void => toast(message, 8000);

export const toastBottom = (message: unknown = '...'): void => baseToast(message, BOTTOM);
