/**
 * The properties of a view that, if the condition holds, screen readers and the keyboard skip. On
 * phones `aria-hidden` is enough. Browsers ignore it around the focus, so they also need `inert`,
 * which takes the focus away, and which only they know.
 */
export const hiddenIf = (isHidden: boolean) => ({ 'aria-hidden': isHidden, inert: isHidden });
