/**
 * Browsers ignore `aria-hidden` around the focus. With `inert`, the view simply loses the focus, and
 * the screen reader stays where it is.
 */
export const hiddenIf = (isHidden: boolean) => ({ inert: isHidden });
