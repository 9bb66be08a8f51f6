import { Platform } from 'react-native';

/** A phone draws its own font where it lacks the named one; a browser must be told to. */
export const fontFace = (name: string): string =>
  Platform.OS === 'web' ? `${name}, System` : name;
