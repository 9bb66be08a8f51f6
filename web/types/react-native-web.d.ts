// Declares the types of react-native-web, which has none of its own: they follow those of
// react-native.
declare module 'react-native-web' {
  import type { ComponentProps, JSX, ReactElement } from 'react';
  import type { ImageStyle, StyleProp, UIManagerStatic } from 'react-native';

  export * from 'react-native';

  export const UIManager: UIManagerStatic & { focus(element: HTMLElement): void };

  /** Creates an HTML element that accepts React Native styles. */
  export function unstable_createElement<Tag extends keyof JSX.IntrinsicElements>(
    tag: Tag,
    props: Omit<ComponentProps<Tag>, 'style'> & { style?: StyleProp<ImageStyle> },
  ): ReactElement;
}

declare module 'react-native-web/dist/exports/ScrollView/ScrollViewBase' {
  import type { ComponentType, Ref } from 'react';
  import type { ScrollViewProps } from 'react-native';

  export interface ScrollViewBaseProps extends ScrollViewProps {
    ref?: Ref<HTMLElement>;
  }
  const ScrollViewBase: ComponentType<ScrollViewBaseProps>;
  export default ScrollViewBase;
}

declare module 'react-native-web/dist/modules/useElementLayout' {
  import type { RefObject } from 'react';
  import type { LayoutChangeEvent } from 'react-native';

  export default function useElementLayout(
    view: RefObject<Element | null>,
    onLayout?: (event: LayoutChangeEvent) => void,
  ): void;
}
