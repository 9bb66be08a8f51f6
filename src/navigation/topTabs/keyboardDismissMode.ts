/** When pages that lie side by side put the keyboard away: as soon as another one shows. */
export const keyboardDismissMode = 'auto';
