import type { DateFormatter, LocaleRecord } from '@kestrelvane/ui_base';
import { combineReducers, legacy_createStore, type Reducer } from 'redux';
import { AccountManager } from '../account/AccountManager';
import { AppLangReducer } from '../messages/AppLangReducer';
import type { AppAction } from './AppAction';
import { type AccountInfo, accountInfoReducer } from './accountSlice';
import type { AdConfig } from './adConfig';
import { adConfigReducer, updateAdConfigIfNeed } from './adConfigSlice';
import {
  type BotButtonSetting,
  botBtnSettingReducer,
  initBotCreateBtnSetting,
} from './botButtonSlice';
import type { DefaultAreaIntervals, IndicatorSetting, Interval } from './chartTypes';
import type { AppThemeData } from './createThemeData';
import { dateFormatterReducer, initDateFormatter } from './dateFormatterSlice';
import { defaultAreaSettingReducer, initDefaultAreaSetting } from './defaultAreaSlice';
import { type AppStore, bindStore } from './dispatch';
import { type DrawerConfig, DrawerControl } from './drawerSlice';
import { type ExchangeRateState, exchangeRateReducer, initExchangeRate } from './exchangeRateSlice';
import { type FavoriteSymbolList, favoriteSymbolListReducer } from './favoriteSymbolSlice';
import { indicatorSettingReducer, initIndicatorSetting } from './indicatorSlice';
import { type KeyInfoList, keyInfoListReducer } from './keyInfoSlice';
import { initKlineInterval, klineIntervalReducer } from './klineIntervalSlice';
import { type MixData, mixDataReducer } from './mixDataSlice';
import { themeReducer } from './themeSlice';
import { type TickerPriceType, tickerPriceTypeReducer } from './tickerPriceTypeSlice';
import { type TradeSelectedData, tradeSelectedDataReducer } from './tradeSelectedSlice';

/** What more than one screen needs to share. */
export interface AppStoreState {
  theme: AppThemeData;
  dateFormatter: DateFormatter;
  accountInfo: AccountInfo;
  exchangeRate: ExchangeRateState;
  locale: LocaleRecord;
  botButtonType: BotButtonSetting;
  drawerCfg: DrawerConfig;
  keyInfoList: KeyInfoList;
  favoriteSymbolList: FavoriteSymbolList;
  tradeSelectedData: TradeSelectedData;
  adConfig: AdConfig;
  mixData: MixData;
  klineInterval: Interval;
  defaultAreaSetting: DefaultAreaIntervals;
  indicatorSetting: IndicatorSetting;
  tickerPriceType: TickerPriceType;
}

type SliceReducers = {
  [Slice in keyof AppStoreState]: Reducer<AppStoreState[Slice], AppAction>;
};

export const appReducer = combineReducers<SliceReducers>({
  theme: themeReducer,
  dateFormatter: dateFormatterReducer,
  accountInfo: accountInfoReducer,
  exchangeRate: exchangeRateReducer,
  locale: AppLangReducer,
  botButtonType: botBtnSettingReducer,
  drawerCfg: DrawerControl.reducer,
  keyInfoList: keyInfoListReducer,
  favoriteSymbolList: favoriteSymbolListReducer,
  tradeSelectedData: tradeSelectedDataReducer,
  adConfig: adConfigReducer,
  mixData: mixDataReducer,
  klineInterval: klineIntervalReducer,
  defaultAreaSetting: defaultAreaSettingReducer,
  indicatorSetting: indicatorSettingReducer,
  tickerPriceType: tickerPriceTypeReducer,
});

function configureStore(): AppStore {
  const store = legacy_createStore(appReducer);
  bindStore(store);
  return store;
}

/** Puts back what the device has stored. Nothing waits: each slice changes as its read completes. */
function init(): void {
  AccountManager.shared.initFromLocal();
  initDateFormatter();
  // Without a network the last known rate stays.
  initExchangeRate().catch(() => {});
  initBotCreateBtnSetting();
  updateAdConfigIfNeed();
  initDefaultAreaSetting();
  initIndicatorSetting();
  initKlineInterval();
}

/** Holds the one store of the app. */
export const AppState = { store: configureStore(), configureStore, init };
