import type { ThemeName } from '@kestrelvane/ui_base';
import { NativeModules } from 'react-native';
import { Constants } from '../device/Constants';
import type { AppAction } from './AppAction';
import { TYPE_THEME_CHANGE_THEME, TYPE_THEME_REVERSE_TICKER } from './actionTypes';
import { type AppThemeData, createThemeData } from './createThemeData';
import { dispatch } from './dispatch';

const { KVMeModule } = NativeModules;

const startTheme = createThemeData();

export function themeReducer(state: AppThemeData = startTheme, action: AppAction): AppThemeData {
  switch (action.type) {
    case TYPE_THEME_CHANGE_THEME:
      return action.data === state.name ? state : createThemeData(action.data, state.reversed);
    case TYPE_THEME_REVERSE_TICKER:
      return action.data === state.reversed ? state : createThemeData(state.name, action.data);
    default:
      return state;
  }
}

// The native part of the app stores the theme and the choice of colours for rising prices. At the
// next start, the app reads both from its `Constants`.

export function setTheme(name: ThemeName): void {
  Constants.theme = name;
  dispatch(TYPE_THEME_CHANGE_THEME, name);
  KVMeModule.applySwitch('personalized_night_mode', name === 'dark');
}

export function setTickerReversed(reversed: boolean): void {
  Constants.reversed = reversed;
  dispatch(TYPE_THEME_REVERSE_TICKER, reversed);
  KVMeModule.applySwitch('personalized_reverse_color', reversed);
}
