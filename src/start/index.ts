import { setTextFontRule } from '@kestrelvane/ui_base';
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
 * Runs once, in one pass. What a step starts (a storage read, a request) ends after the pass, so
 * the trade library has its host services before any answer can ask for them.
 */

LogBox.ignoreAllLogs();
for (const output of ['log', 'warn', 'error', 'info'] as const) console[output] = () => {};

axios.defaults.timeout = 10_000;

// These phones draw texts in a wrong font unless the family is emptied first.
if (Constants.isAndroid && Constants.miuiVersion === 'V12') setTextFontRule('emptyFamily');

AppState.init();
MethodChannel.init();
DataProviderConfigure();
initAppUrl();
PushAnalyticsUtils.shared.init().catch(() => {});
GlobalTickerCache.shared.init();

AppRegistry.registerComponent('portfolio', () => App);
