import { SheetContentWrap, UiUtils, useAppSheet } from '@kestrelvane/quilmo_trade_ui';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

interface StateSheetViewProps {
  title: string;
  message: string;
  buttonText: string;
  buttonStyle?: StyleProp<ViewStyle>;
  /** Style of the button's text. */
  titleStyle?: StyleProp<TextStyle>;
}

/**
 * Height of a sheet with a notice: grows with the screen, but has room for the text on low screens,
 * too.
 */
export const NOTICE_SHEET_HEIGHT = Math.max(337, UiUtils.autoHeight(337));

export const StateSheetView = ({
  title,
  message,
  buttonText,
  buttonStyle,
  titleStyle,
}: StateSheetViewProps) => {
  const sheet = useAppSheet();
  return (
    <SheetContentWrap
      title={title}
      content={message}
      confirmButton={buttonText}
      onConfirm={() => sheet.dismissAll()}
      confirmButtonStyle={buttonStyle}
      confirmButtonTextStyle={titleStyle}
    />
  );
};
