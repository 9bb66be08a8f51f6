/*
 * Builds the Redux store from one reducer per slice and fills it with what the device has stored.
 * The store is created while this module loads, and is bound for `dispatch` at the same moment, so
 * it exists before anybody can call `init`. Until the reads started by `init` complete, the slices
 * hold their reducers' initial values.
 */
import { combineReducers, legacy_createStore, type Reducer } from 'redux';
import { AccountManager } from '../account/AccountManager';
import { AppLangReducer } from '../messages/AppLangReducer';
import type { AppAction } from './AppAction';
import type { AppStoreState } from './AppStoreState';
import { startAccountEffects } from './accountEffects';
import { accountInfoReducer, onAccountChange } from './accountSlice';
import { adConfigReducer, updateAdConfigIfNeed } from './adConfigSlice';
import { botBtnSettingReducer, initBotCreateBtnSetting } from './botButtonSlice';
import { dateFormatterReducer, initDateFormatter } from './dateFormatterSlice';
import { defaultAreaSettingReducer, initDefaultAreaSetting } from './defaultAreaSlice';
import { type AppStore, bindStore } from './dispatch';
import { DrawerControl } from './drawerSlice';
import { exchangeRateReducer, initExchangeRate } from './exchangeRateSlice';
import { favoriteSymbolListReducer } from './favoriteSymbolSlice';
import { indicatorSettingReducer, initIndicatorSetting } from './indicatorSlice';
import { keyInfoListReducer } from './keyInfoSlice';
import { initKlineInterval, klineIntervalReducer } from './klineIntervalSlice';
import { mixDataReducer } from './mixDataSlice';
import { themeReducer } from './themeSlice';
import { tickerPriceTypeReducer } from './tickerPriceTypeSlice';
import { tradeSelectedDataReducer } from './tradeSelectedSlice';

/**
 * Requires a reducer for each field of `AppStoreState`, with that field's type: a field added
 * there without a reducer here does not compile.
 */
type SliceReducers = {
  [Slice in keyof AppStoreState]: Reducer<AppStoreState[Slice], AppAction>;
};

/**
 * Each reducer receives every action but only its own slice, and has to return that slice
 * unchanged for actions that do not concern it.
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
  // No middleware is installed, so only plain action objects can be dispatched. Asynchronous work
  // has to happen outside the store and dispatch its result.
  const store = legacy_createStore(appReducer);
  // Comes before the account effects are registered, so that a store is already bound when they
  // first run.
  bindStore(store);
  onAccountChange(startAccountEffects);
  return store;
}

/** Puts back what the device has stored. Nothing waits: each slice changes as its read completes. */
function init(): void {
  // Effects that load a user's data wait for `accountInfo.isInitialized`, so they stay idle until
  // the account is known.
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
