import type { TextInputHandle } from '@kestrelvane/ui_base';
import type { ReactNode, RefObject } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

interface FieldAreaProps {
  field: RefObject<TextInputHandle | null>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Wraps a text field, which is lower than a thumb, and focuses it on taps slightly above or below.
 */
export const FieldArea = ({ field, style, children }: FieldAreaProps) => (
  <Pressable
    // Hides this area from the keyboard and from screen readers, which need only the text field
    // inside.
    accessible={false}
    tabIndex={-1}
    hitSlop={{ top: 5, bottom: 5 }}
    onPress={() => field.current?.focus()}
    style={style}
  >
    {children}
  </Pressable>
);
