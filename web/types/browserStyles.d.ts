import 'react-native';

declare module 'react-native' {
  /** The styles that react-native-web passes on to the browser, but that phones don't know. */
  interface ViewStyle {
    backgroundImage?: string;
    backgroundSize?: string;
    backgroundPosition?: string;
    backgroundRepeat?: string;
    WebkitMaskImage?: string;
    maskSize?: string;
    maskPosition?: string;
    maskRepeat?: string;
    forcedColorAdjust?: 'none';
    animationDuration?: string;
    animationIterationCount?: 'infinite';
    animationTimingFunction?: string;
    transitionProperty?: string;
    transitionDuration?: string;
    transitionTimingFunction?: string;
    animationKeyframes?: Readonly<Record<string, { transform: string }>>;
  }
}
