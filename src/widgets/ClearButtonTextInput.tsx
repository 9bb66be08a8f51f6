import {
  type ClearButtonTextInputProps,
  ClearButtonTextInput as KitInput,
} from '@kestrelvane/quilmo_trade_ui';

/** The kit's text field for the app's own pages, with a clear button while the user types. */
export const ClearButtonTextInput = (props: ClearButtonTextInputProps) => (
  <KitInput autoCapitalize="none" clearWhileEditing {...props} />
);
