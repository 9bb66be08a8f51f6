import {
  type ClearButtonTextInputProps,
  ClearButtonTextInput as KitInput,
} from '@kestrelvane/quilmo_trade_ui';

/** The kit's text field with the settings of the app's own pages: its clear button shows while typing. */
export const ClearButtonTextInput = (props: ClearButtonTextInputProps) => (
  <KitInput autoCapitalize="none" clearWhileEditing {...props} />
);
