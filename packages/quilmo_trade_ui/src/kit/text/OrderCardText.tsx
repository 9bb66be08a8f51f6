/*
 * Draws a text from layers of style: the font, the single properties, the caller's `style` and,
 * where needed, a bold weight. Later layers win, so a `color` in `style` replaces the property of
 * that name.
 */
import { Text, type TextProps } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { Constants } from './Constants';

const FONTS = {
  regular: { fontFamily: Constants.PingFangSCRegular },
  medium: { fontFamily: Constants.PingFangSCMedium },
  // Sets the weight as well, for phones that don't have this semibold font.
  semibold: { fontFamily: Constants.PingFangSCSmeibold, fontWeight: Constants.bold_600 },
} as const;

interface OrderCardTextProps extends Pick<TextProps, 'numberOfLines' | 'role'> {
  fontFamily?: keyof typeof FONTS;
  color?: string;
  fontSize?: number;
  textAlign?: TextStyle['textAlign'];
  lineHeight?: number;
  fontStyle?: TextStyle['fontStyle'];
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

/** Whether a style sets a bold weight. Arrays of styles are ignored. */
const hasBoldWeight = (style: StyleProp<TextStyle>) =>
  typeof style === 'object' &&
  style !== null &&
  'fontWeight' in style &&
  (style.fontWeight === '500' || style.fontWeight === '700');

/**
 * The bold weight comes last, so `medium` keeps it whatever weight `style` sets. A '500' in
 * `style` also becomes `Constants.bold`, while a '400' is drawn as it is and replaces even the
 * weight of `semibold`.
 */
export const OrderCardText = ({
  fontFamily = 'regular',
  color = 'black',
  fontSize = 16,
  textAlign = 'auto',
  lineHeight,
  fontStyle,
  style,
  numberOfLines,
  role,
  children,
}: OrderCardTextProps) => (
  <Text
    role={role}
    numberOfLines={numberOfLines}
    style={[
      FONTS[fontFamily],
      { color, fontSize, textAlign, lineHeight, fontStyle },
      style,
      (fontFamily === 'medium' || hasBoldWeight(style)) && { fontWeight: Constants.bold },
    ]}
  >
    {children}
  </Text>
);
