/*
 * Wraps a card's content in the shared card frame, with a `Coverable` around the children inside
 * the styled box.
 */
import { useStyle } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Coverable } from '../../kit/widgets/Coverable';
import { OrderCardStyle } from './OrderCardStyle';

export const CardBox = ({
  style,
  children,
}: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) => {
  const { viewRootStyle, viewStyle } = useStyle(OrderCardStyle);
  // `style` follows `viewStyle` in the array, so the caller's values win.
  return (
    <View style={viewRootStyle}>
      <View style={[viewStyle, style]}>
        <Coverable>{children}</Coverable>
      </View>
    </View>
  );
};
