import { Text, type TextProps } from '@kestrelvane/ui_base';
import { StyleSheet, type TextStyle } from 'react-native';
import { Constants } from './Constants';

type FontWeight = TextStyle['fontWeight'];

export interface PTextProps extends TextProps {
  fontWeight?: FontWeight;
}

/** The weight in which a text is drawn: on iOS, bold texts get a medium weight. */
const drawnWeight = (weight: FontWeight): FontWeight =>
  Constants.isIos && weight !== 'normal' ? '500' : weight;

export const PText = ({ fontWeight, style, ...props }: PTextProps) => {
  const weight =
    fontWeight ?? (Constants.isIos ? StyleSheet.flatten(style)?.fontWeight : undefined);
  return <Text {...props} style={weight ? [style, { fontWeight: drawnWeight(weight) }] : style} />;
};
