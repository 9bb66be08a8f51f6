/** A tap on a tab ends the typing by itself here, and `auto` would take the focus from the field of a page that opens above. */
export const keyboardDismissMode = 'on-drag';
