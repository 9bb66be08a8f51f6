/**
 * When swiping between tabs closes the keyboard: with `on-drag`, only while the user drags. In a
 * browser, a tap on a tab closes it anyway, and `auto` would also remove the focus from an input on
 * a page that opens on top.
 */
export const keyboardDismissMode = 'on-drag';
