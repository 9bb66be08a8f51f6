// react-native-web has no types of its own: it follows those of react-native.
declare module 'react-native-web' {
  import type { ComponentProps, JSX, ReactElement } from 'react';
  import type { ImageStyle, StyleProp } from 'react-native';

  export * from 'react-native';

  /** An element of the browser's that takes the toolkit's styles. */
  export function unstable_createElement<Tag extends keyof JSX.IntrinsicElements>(
    tag: Tag,
    props: Omit<ComponentProps<Tag>, 'style'> & { style?: StyleProp<ImageStyle> },
  ): ReactElement;
}
