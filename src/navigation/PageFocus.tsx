/** Phones move the focus of screen readers to a new page by themselves. */
export const PageFocus = () => null;
