import { type ComponentProps, useRef } from 'react';
import { Keyboard, ScrollView as WebScrollView } from 'react-native-web';

type ScrollViewProps = ComponentProps<typeof WebScrollView>;

/**
 * A scroll view that, with `on-drag`, closes the keyboard only when the user drags.
 * react-native-web also closes it when the page scrolls to show the input that was just tapped.
 */
export function ScrollView({ keyboardDismissMode, ...props }: ScrollViewProps) {
  const isTouched = useRef(false);
  if (keyboardDismissMode !== 'on-drag') return <WebScrollView {...props} />;
  return (
    <WebScrollView
      {...props}
      onTouchStart={(event) => {
        isTouched.current = true;
        props.onTouchStart?.(event);
      }}
      onTouchEnd={(event) => {
        isTouched.current = false;
        props.onTouchEnd?.(event);
      }}
      onTouchCancel={(event) => {
        isTouched.current = false;
        props.onTouchCancel?.(event);
      }}
      onScroll={(event) => {
        if (isTouched.current) Keyboard.dismiss();
        props.onScroll?.(event);
      }}
    />
  );
}
