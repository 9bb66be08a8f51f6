/*
 * Creates the app's Redux store from one reducer per slice and fills it with what the device has
 * stored. The store is built and connected as soon as the module is loaded, with each slice at the
 * default of its reducer. Stored settings arrive only after init() has been called, slice by
 * slice, through the functions of the slice modules. Code that reads the state early therefore has
 * to cope with defaults.
 */
import { combineReducers, legacy_createStore, type Reducer } from 'redux';
import { AccountManager } from '../account/AccountManager';
import { AppLangReducer } from '../messages/AppLangReducer';
import type { AppAction } from '../store/AppAction';
import type { AppStoreState } from '../store/AppStoreState';
import { accountInfoReducer, onAccountChange } from '../store/accountSlice';
import { adConfigReducer, updateAdConfigIfNeed } from '../store/adConfigSlice';
import { botBtnSettingReducer, initBotCreateBtnSetting } from '../store/botButtonSlice';
import { dateFormatterReducer, initDateFormatter } from '../store/dateFormatterSlice';
import { defaultAreaSettingReducer, initDefaultAreaSetting } from '../store/defaultAreaSlice';
import { type AppStore, bindStore } from '../store/dispatch';
import { DrawerControl } from '../store/drawerSlice';
import { exchangeRateReducer, initExchangeRate } from '../store/exchangeRateSlice';
import { favoriteSymbolListReducer } from '../store/favoriteSymbolSlice';
import { indicatorSettingReducer, initIndicatorSetting } from '../store/indicatorSlice';
import { keyInfoListReducer } from '../store/keyInfoSlice';
import { initKlineInterval, klineIntervalReducer } from '../store/klineIntervalSlice';
import { mixDataReducer } from '../store/mixDataSlice';
import { themeReducer } from '../store/themeSlice';
import { tickerPriceTypeReducer } from '../store/tickerPriceTypeSlice';
import { tradeSelectedDataReducer } from '../store/tradeSelectedSlice';
import { startAccountEffects } from './accountEffects';

/**
 * Ties the reducers to the state's type: a slice without a reducer, or with a reducer for another
 * type of value, is a type error.
 */
type SliceReducers = {
  [Slice in keyof AppStoreState]: Reducer<AppStoreState[Slice], AppAction>;
};

/**
 * The keys are the names of the slices in the state. Actions reach all the reducers, so each must
 * return its old slice for actions it doesn't know.
 */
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
  // Without middleware the store accepts plain action objects only; asynchronous work has to
  // happen before the dispatch.
  const store = legacy_createStore(appReducer);
  // Comes before the account effects are registered, so that the dispatch module has its store by
  // the time they run.
  bindStore(store);
  onAccountChange(startAccountEffects);
  return store;
}

/**
 * Restores the settings that are stored on the device. The function doesn't wait for them: each
 * slice of the store changes when its value has been read.
 */
function init(): void {
  // No call here waits for the one before it, so a slice must not count on another one having been
  // restored already.
  AccountManager.shared.initFromLocal();
  initDateFormatter();
  // Ignores a failed request for the exchange rate: without a network, the stored rate stays.
  initExchangeRate().catch(() => {});
  initBotCreateBtnSetting();
  updateAdConfigIfNeed();
  initDefaultAreaSetting();
  initIndicatorSetting();
  initKlineInterval();
}

/**
 * The store is created here, once, on import. Calling configureStore again builds and binds
 * another store, but AppState.store stays the first one.
 */
export const AppState = { store: configureStore(), configureStore, init };
