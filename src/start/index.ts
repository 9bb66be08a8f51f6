import { drawWithEmptyFontFamily } from '@kestrelvane/ui_base';
import axios from 'axios';
import { AppRegistry, LogBox } from 'react-native';
import { Constants } from '../device/Constants';
import { GlobalTickerCache } from '../device/GlobalTickerCache';
import { PushAnalyticsUtils } from '../device/PushAnalyticsUtils';
import { App } from './App';
import { AppState } from './AppState';
import { initAppUrl } from './appUrl';
import { DataProviderConfigure } from './hostServices';
import { MethodChannel } from './MethodChannel';

/*
 * All steps of the start run synchronously. The storage reads and requests that they begin finish
 * afterwards, so the trade library has its host services before any response needs them.
 */

LogBox.ignoreAllLogs();
// Only developers see the console's output: errors can contain what users must keep secret.
if (!__DEV__) {
  for (const output of ['log', 'warn', 'error', 'info'] as const) console[output] = () => {};
}

axios.defaults.timeout = 10_000;

// Phones with MIUI 12 show texts in a wrong font unless the font family is emptied first.
if (Constants.isAndroid && Constants.miuiVersion === 'V12') drawWithEmptyFontFamily();

AppState.init();
MethodChannel.init();
DataProviderConfigure();
initAppUrl();
PushAnalyticsUtils.shared.init().catch(() => {});
GlobalTickerCache.shared.init();

AppRegistry.registerComponent('portfolio', () => App);
