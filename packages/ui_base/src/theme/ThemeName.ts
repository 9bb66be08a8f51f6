/**
 * Offers the theme names both as values and as a type.
 */
export const ThemeName = { light: 'light', dark: 'dark' } as const;
export type ThemeName = (typeof ThemeName)[keyof typeof ThemeName];
