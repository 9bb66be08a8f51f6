import { Platform } from 'react-native';

/**
 * Phones use their system font when a font is missing. Browsers need it as an explicit fallback.
 */
export const fontFace = (name: string): string =>
  Platform.OS === 'web' ? `${name}, System` : name;
