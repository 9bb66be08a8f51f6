import { isModalOpen } from '@kestrelvane/quilmo_trade_ui/src/kit/widgets/ScreenLayer';
import { pressBack } from './phone/BackHandler';

/**
 * Lets the Escape key close dialogs and sheets, as the back key does. Native modals and alerts handle
 * the Escape key themselves, and hide it from this listener.
 */
export function closeModalsByEscape(): void {
  // The Escape key also cancels a Japanese or Chinese text that the user composes. Only `keydown`
  // comes before the end of the composition.
  let isComposing = false;
  window.addEventListener(
    'keydown',
    (event) => {
      isComposing = event.isComposing;
    },
    { capture: true, passive: true },
  );
  window.addEventListener('keyup', ({ key }) => {
    if (key === 'Escape' && !isComposing && isModalOpen()) pressBack();
  });
}
