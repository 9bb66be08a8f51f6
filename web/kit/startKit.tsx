import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { ThemeName } from '@kestrelvane/ui_base';
import { AppRegistry } from 'react-native-web';
import { AppState } from '../../src/start/AppState';
import { DataProviderConfigure } from '../../src/start/hostServices';
import { TYPE_THEME_CHANGE_THEME, TYPE_THEME_REVERSE_TICKER } from '../../src/store/actionTypes';
import { dispatch } from '../../src/store/dispatch';
import { device } from '../device';
import { keepFieldInView } from '../input/fieldInView';
import { ignoreWrongUndo } from '../input/wrongUndo';
import { allTickers } from './allTickers';
import { KitApp } from './KitApp';

/*
 * A page that shows all UI components, for developers and designers: `npm run dev`, then /kit.html.
 * The query chooses components and colours: /kit.html?part=inputs&theme=dark&reversed=true
 */

globalThis.kestrelvaneDevice = device;
AppState.init();
DataProviderConfigure();
getTradeDependencyInstance().getTickerWsStream = allTickers;

// Changes the theme directly in the store, so that the app's saved settings stay as they are.
const query = new URLSearchParams(location.search);
dispatch(
  TYPE_THEME_CHANGE_THEME,
  query.get('theme') === ThemeName.dark ? ThemeName.dark : ThemeName.light,
);
dispatch(TYPE_THEME_REVERSE_TICKER, query.get('reversed') === 'true');

keepFieldInView(document);
ignoreWrongUndo();
AppRegistry.registerComponent('kit', () => KitApp);
AppRegistry.runApplication('kit', { rootTag: document.getElementById('root') });
