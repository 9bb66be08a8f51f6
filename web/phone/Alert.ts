import type { AlertStatic } from 'react-native';
import { openDialog } from '../overlay/dialog';

/**
 * Opens the dialogs of React Native's `Alert`, above everything that the app renders, including
 * open sheets and overlays.
 */
export const Alert: Pick<AlertStatic, 'alert'> = {
  alert(title, message, buttons, options) {
    openDialog({
      title,
      message,
      actions: (buttons?.length ? buttons : [{ text: 'OK' }]).map((button) => ({
        text: button.text ?? '',
        style: button.style ?? 'default',
        onPress: () => button.onPress?.(),
      })),
      onDismiss: options?.cancelable ? () => options.onDismiss?.() : undefined,
    });
  },
};
