/** With `auto`, swiping between pages closes the keyboard as soon as another page is shown. */
export const keyboardDismissMode = 'auto';
