/**
 * Whether a finger, a pen or the main button of a mouse has been pressed. On a Mac, a click with the
 * Ctrl key opens the context menu, like one with the right button.
 */
export const isMainPress = ({ button, ctrlKey }: PointerEvent): boolean => button === 0 && !ctrlKey;

/**
 * Whether a drag goes on. Browsers may report no `pointerup`, for example when the context menu
 * opens during the drag.
 */
export const isStillPressed = ({ buttons }: PointerEvent): boolean => buttons % 2 === 1;
