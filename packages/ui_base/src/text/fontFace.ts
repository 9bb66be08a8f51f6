import { Platform } from 'react-native';

/**
 * Returns a font family with the system font as a fallback. Only browsers need the fallback: phones
 * use their system font by themselves when a font is missing.
 */
export const fontFace = (name: string): string =>
  Platform.OS === 'web' ? `${name}, System` : name;
