import type { TextInputHandle } from '@kestrelvane/ui_base';
import type { ReactNode, RefObject } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

interface FieldAreaProps {
  field: RefObject<TextInputHandle | null>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The frame of a text field, which is lower than a thumb: taps beside the field count for it. */
export const FieldArea = ({ field, style, children }: FieldAreaProps) => (
  <Pressable
    // To the keyboard and to screen readers there is only the field.
    accessible={false}
    tabIndex={-1}
    hitSlop={{ top: 5, bottom: 5 }}
    onPress={() => field.current?.focus()}
    style={style}
  >
    {children}
  </Pressable>
);
