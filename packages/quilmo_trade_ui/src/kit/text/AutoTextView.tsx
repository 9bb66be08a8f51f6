/*
 * Draws shrinking text with a native view on Android and with the `Text` component elsewhere. Both
 * branches take the same props, but they use them differently.
 */
import { Text } from '@kestrelvane/ui_base';
import {
  type ColorValue,
  requireNativeComponent,
  type StyleProp,
  type TextProps,
  type TextStyle,
} from 'react-native';
import { Constants } from './Constants';

export interface AndroidTextProps {
  text?: string;
  sizeToFit?: boolean;
  numberOfLines?: number;
  color?: ColorValue;
  textAlign?: TextStyle['textAlign'];
  textAlignVertical?: TextStyle['textAlignVertical'];
  fontWeight?: TextStyle['fontWeight'];
  fontSize?: number;
  textSize?: number;
  style?: StyleProp<TextStyle>;
}

export interface AutoTextViewProps
  extends AndroidTextProps,
    Omit<TextProps, keyof AndroidTextProps> {}

/**
 * Looked up once, when the module loads. The name has to match the one that the native part
 * registers.
 */
const AndroidAutoTextView = requireNativeComponent<AutoTextViewProps>('AutoTextView');

/**
 * One line of text that shrinks until it fits. Android uses a native view, because its text
 * component can't shrink.
 */
export const AutoTextView = (props: AutoTextViewProps) => {
  if (Constants.isAndroid) {
    return <AndroidAutoTextView {...props} />;
  }
  // Outside of Android only these four props count, so font size and colour have to come in
  // `style`. `children` win over `text`.
  const { numberOfLines = 1, style, text, children } = props;
  return (
    <Text numberOfLines={numberOfLines} adjustsFontSizeToFit style={style}>
      {children ?? text}
    </Text>
  );
};
