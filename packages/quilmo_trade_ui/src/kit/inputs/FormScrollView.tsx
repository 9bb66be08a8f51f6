import { ScrollView, type ScrollViewProps } from 'react-native';

/** The page of a form: the keyboard never hides the field in use, and a tap on a button counts at once. */
export const FormScrollView = (props: ScrollViewProps) => (
  <ScrollView
    keyboardShouldPersistTaps="handled"
    // Android moves the field by itself once the app has left room for the keyboard.
    automaticallyAdjustKeyboardInsets
    {...props}
  />
);
