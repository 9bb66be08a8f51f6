import { ScrollView, type ScrollViewProps } from 'react-native';

/**
 * Scrolls a form. The keyboard never covers the focused field, and buttons react to the first tap
 * while the keyboard is open.
 */
export const FormScrollView = (props: ScrollViewProps) => (
  <ScrollView
    keyboardShouldPersistTaps="handled"
    // Makes iOS scroll to the focused field. Android does this by itself when the keyboard shrinks
    // the window.
    automaticallyAdjustKeyboardInsets
    {...props}
  />
);
