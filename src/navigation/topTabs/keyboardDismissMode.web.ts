/**
 * A tap on a tab ends the typing by itself here. `auto` would also take the focus from the field of a
 * page that opens above.
 */
export const keyboardDismissMode = 'on-drag';
