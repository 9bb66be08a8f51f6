import { ScrollView, type ScrollViewProps } from 'react-native';

/** The page of a form: the keyboard never hides the field in use, and a tap on a button counts at once. */
export const FormScrollView = (props: ScrollViewProps) => (
  <ScrollView
    keyboardShouldPersistTaps="handled"
    // So iOS scrolls to the field; Android does it by itself, once the app has become lower.
    automaticallyAdjustKeyboardInsets
    {...props}
  />
);
