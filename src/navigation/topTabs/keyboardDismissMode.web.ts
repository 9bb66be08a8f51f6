/**
 * With `on-drag`, only dragging closes the keyboard. In a browser, a tap on a tab closes it anyway,
 * and `auto` would also remove the focus from an input on a page that opens on top.
 */
export const keyboardDismissMode = 'on-drag';
