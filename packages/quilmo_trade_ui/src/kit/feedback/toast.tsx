import { AccessibilityInfo } from 'react-native';
import { type OverlayHandle, showOverlay } from '../dialogs/OverlayRoot';
import { shieldResult } from '../presses/ClosingShield';
import { Constants } from '../text/Constants';
import { type ToastPosition, ToastView } from './ToastView';
import { toastText } from './toastText';

const DEFAULT_DURATION_MS = 3000;
const BOTTOM: ToastPosition = { aboveBottom: 170 };

let currentToast: OverlayHandle | undefined;

/** Shows a toast for a while, in place of the previous toast: two would cover each other. */
export const baseToast = (
  message: unknown,
  position: ToastPosition,
  duration: number = DEFAULT_DURATION_MS,
): void => {
  currentToast?.destroy();
  const text = toastText(message);
  const overlay = showOverlay(
    <ToastView
      text={text}
      position={position}
      duration={duration}
      onHidden={() => overlay.destroy()}
    />,
    'nonModal',
  );
  currentToast = overlay;
  // Lets the screen reader of iOS read the toast aloud. Android does so by itself, because
  // `ToastView` is a live region, which iOS doesn't support.
  if (!Constants.isAndroid) AccessibilityInfo.announceForAccessibility(text);
};

export const toast = (message: unknown = '...', duration?: number): void =>
  baseToast(message, 'center', duration);

/**
 * Shows that an order's outcome is unknown. The message is long and important, so it stays longer
 * than other toasts, and the further presses of an impatient user don't place the order again.
 */
export const toastAnswerLost = (message: string): void => {
  toast(message, 8000);
  shieldResult();
};

export const toastBottom = (message: unknown = '...'): void => baseToast(message, BOTTOM);
