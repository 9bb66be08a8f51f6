/** When swiping between tabs closes the keyboard: with `auto`, as soon as another page is shown. */
export const keyboardDismissMode = 'auto';
