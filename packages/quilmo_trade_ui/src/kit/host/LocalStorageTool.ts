import { getLocalStorage } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';

/**
 * The keys of the choices that the trading screens remember. Flags are stored as "true" and
 * "false".
 */
export const LocalStorageKeys = {
  GridProGirdType: 'quilmo_trade_ui_grid_pro_grid_type',
  GridProUseAnotherCoin: 'quilmo_trade_ui_grid_pro_use_another_coin',
  BotStrategyTutorialTipsShowSwitch: 'bot_strategy_tutorial_tips_show_switch',
  GridProCancelConverToEarnCoinBulish: 'grid_pro_cancel_Convert_to_earnCoinBulish',
  GridProCancelConverToEarnCoinBearish: 'grid_pro_cancel_Convert_to_earnCoinBearish',
  HAD_OPEN_GRID_FUTURE_ORDER: 'had_open_grid_future_order',
  KEY_TRADING_TREND_TYPE: 'key_trading_trend_type',
  SMART_TRADE_TRAILING_SWITCH: 'smart_trade_trailing_switch',
  FUTURE_CREATE_SECOND_ENTER_ENABLE: 'future_create_second_enter_enable',
  FUTURE_CHANGE_LEVERAGE_FIRST: 'future_change_leverage_first',
  KEY_FUTURE_HAVE_READ_RISK: 'key_future_have_read_risk',
  FSA_ADVANCED_SETTING: 'fsa_advanced_setting',
  FSA_ADVANCED_SETTING_CLOSE_POSITION: 'fsa_advanced_setting_close_position',
  FSA_ADVANCED_SETTING_REDUCE_POSITION: 'fsa_advanced_setting_reduce_position',
  FSA_ADVANCED_SETTING_ADD_POSITION: 'fsa_advanced_setting_add_position',
  GRID_PRO_MANUAL_ADVANCED_SETTING: 'grid_pro_manual_advanced_setting',
  IG_MANUAL_ADVANCED_SETTING: 'ig_manual_advanced_setting',
  IG_INVEST_COIN_TYPE: 'IG_INVEST_COIN_TYPE',
  SR_MULTI_ADVANCED_SETTING: 'SR_MULTI_ADVANCED_SETTING',
  SR_MULTI_MANUAL_REBALANCE_ENABLE: 'SR_MULTI_MANUAL_REBALANCE_ENABLE',
} as const;
export type LocalStorageKeys = (typeof LocalStorageKeys)[keyof typeof LocalStorageKeys];

/** Reads a saved choice; undefined if there is none. */
function get(key: LocalStorageKeys): Observable<string | undefined>;
/** Reads a saved choice; `defaultValue` if there is none. */
function get(key: LocalStorageKeys, defaultValue: string): Observable<string>;
function get(key: LocalStorageKeys, defaultValue?: string): Observable<string | undefined> {
  // The app's storage returns "" for an unknown key.
  return getLocalStorage()
    .get(key)
    .pipe(map((text) => text || defaultValue));
}

export const LocalStorageTool = {
  get,
  /** Saves a choice without waiting for the write, and ignores its failure. */
  set(key: LocalStorageKeys, value: string): void {
    getLocalStorage().set(key, value);
  },
};
