/**
 * In a browser, a tap on a tab closes the keyboard anyway. `auto` would also remove the focus from
 * an input on a page that opens on top.
 */
export const keyboardDismissMode = 'on-drag';
