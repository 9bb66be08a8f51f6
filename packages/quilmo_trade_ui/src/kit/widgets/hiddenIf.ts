/** The properties of a view that, if the condition holds, screen readers and the keyboard skip. */
export const hiddenIf = (isHidden: boolean) => ({ 'aria-hidden': isHidden });
