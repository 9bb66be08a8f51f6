declare module '*.png' {
  import type { ImageSourcePropType } from 'react-native';

  const picture: ImageSourcePropType;
  export default picture;
}

declare module '*.mp4' {
  /**
   * The imported video clip, in the form that a video view accepts: an address in a browser, an
   * asset number on a phone.
   */
  const clip: string | number;
  export default clip;
}

declare const __DEV__: boolean;
