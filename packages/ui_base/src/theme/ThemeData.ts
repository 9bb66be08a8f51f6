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

/** The theme of all screens. It is immutable: a new theme is a new record. */
export interface ThemeData extends Record<keyof NamedColours, string> {
  /** 'light' or 'dark'. Any other name uses the dark colours. */
  name: string;
  quilmo: string;
  warning: string;
  isLight: boolean;
  isDark: boolean;
  /** Whether rising prices are red and falling ones green. */
  reversed: boolean;
  styles: { assistantText: TextStyle };
  /**
   * The app's colours for dialogs and the navigation container. Undefined in a theme that comes
   * directly from `QuilmoTheme`: dialogs then use default colours.
   */
  themeShape?: ThemeShape;
}
