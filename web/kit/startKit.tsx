import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { ThemeName } from '@kestrelvane/ui_base';
import { AppRegistry } from 'react-native-web';
import { DataProviderConfigure } from '../../src/start/hostServices';
import { TYPE_THEME_CHANGE_THEME, TYPE_THEME_REVERSE_TICKER } from '../../src/store/actionTypes';
import { dispatch } from '../../src/store/dispatch';
import { device } from '../device';
import { keepFieldInView } from '../fieldInView';
import { allTickers } from './allTickers';
import { KitApp } from './KitApp';

/*
 * The parts of the kit, for those who draw them: `npm run dev`, then /kit.html. The address can
 * say what is shown: /kit.html?part=inputs&theme=dark&reversed=true
 */

globalThis.kestrelvaneDevice = device;
DataProviderConfigure();
getTradeDependencyInstance().getTickerWsStream = allTickers;

// Straight into the store: the phone's own settings stay as they are.
const address = new URLSearchParams(location.search);
dispatch(
  TYPE_THEME_CHANGE_THEME,
  address.get('theme') === ThemeName.dark ? ThemeName.dark : ThemeName.light,
);
dispatch(TYPE_THEME_REVERSE_TICKER, address.get('reversed') === 'true');

keepFieldInView(document);
AppRegistry.registerComponent('kit', () => KitApp);
AppRegistry.runApplication('kit', { rootTag: document.getElementById('root') });
