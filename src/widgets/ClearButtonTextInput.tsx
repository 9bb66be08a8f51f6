import {
  type ClearButtonTextInputProps,
  ClearButtonTextInput as KitInput,
} from '@kestrelvane/quilmo_trade_ui';

/** The kit's field for the app's own pages: while the user types, a button at its end empties it. */
export const ClearButtonTextInput = (props: ClearButtonTextInputProps) => (
  <KitInput autoCapitalize="none" clearWhileEditing {...props} />
);
