declare module '*.png' {
  import type { ImageSourcePropType } from 'react-native';

  const picture: ImageSourcePropType;
  export default picture;
}

declare module '*.mp4' {
  /**
   * The imported clip, as a video view takes it: an address in a browser, an asset number on a
   * phone.
   */
  const clip: string | number;
  export default clip;
}

declare const __DEV__: boolean;
