import type { TextStyle } from 'react-native';
import type { getTheme2 } from './pairColours';
import type { getOldTheme } from './roleColours';

/** Colours of dialogs and of the navigation container. */
export interface ThemeShape {
  dark: boolean;
  mode: 'exact';
  colors: {
    primary: string;
    accent: string;
    background: string;
    surface: string;
    onSurface: string;
    error: string;
    text: string;
    notification: string;
    disabled: string;
    placeholder: string;
    backdrop: string;
  };
}

type NamedColours = ReturnType<typeof getOldTheme> & ReturnType<typeof getTheme2>;

/** The one record that every screen is drawn with. It is replaced, never edited. */
export interface ThemeData extends Record<keyof NamedColours, string> {
  /** 'light' or 'dark'; any other text is drawn dark. */
  name: string;
  quilmo: string;
  warning: string;
  isLight: boolean;
  isDark: boolean;
  /** True when rises are red and falls green. */
  reversed: boolean;
  styles: { assistantText: TextStyle };
  /** Laid in by the app; absent in the plain record of `QuilmoTheme`. */
  themeShape?: ThemeShape;
}
