/*
 * Ties each action type of the store to the data that it carries, and derives from this the union
 * of all actions that the reducers accept. A new action needs an entry in `AppActionData`; the
 * other two types follow from it. Everything here is a type, so nothing of it remains at run time.
 */
import type { DateFormatterType, ThemeName } from '@kestrelvane/ui_base';
import type { DefaultAreaIntervals, IndicatorSettingChange, Interval } from '../device/chartTypes';
import type {
  AccountInfo,
  AccountProfile,
  BotButtonSetting,
  ExchangeRateState,
  FavoriteSymbol,
  KeyInfo,
  TickerPriceType,
  TradeSelectedInfo,
} from './AppStoreState';
import type * as types from './actionTypes';
import type { AdConfig } from './adConfig';

export interface AppActionData {
  [types.TYPE_THEME_CHANGE_THEME]: ThemeName;
  [types.TYPE_THEME_REVERSE_TICKER]: boolean;
  [types.TYPE_CHANGE_DATE_FORMATTER]: DateFormatterType;

  [types.TYPE_ACCOUNT_INIT]: AccountProfile;
  [types.TYPE_ACCOUNT_SIGN_IN]: AccountProfile;
  [types.TYPE_ACCOUNT_SIGN_UP]: AccountProfile;
  /** Signing out needs no data: the store ignores whatever is passed. */
  [types.TYPE_ACCOUNT_SIGN_OUT]: unknown;
  [types.TYPE_ACCOUNT_REFRESH_INFO]: AccountProfile;
  [types.TYPE_ACCOUNT_REFRESH_OTP]: Pick<AccountInfo, 'otpState'>;
  /**
   * `Pick` keeps the field optional, as it is in `AccountInfo`, so the compiler also accepts an
   * object without it.
   */
  [types.TYPE_ACCOUNT_UPDATE_NICKNAME]: Pick<AccountInfo, 'nickname'>;
  [types.TYPE_ACCOUNT_UPDATE_AVATAR]: Pick<AccountInfo, 'avatar'>;
  [types.TYPE_ACCOUNT_UPDATE_INVITE_URL]: Pick<AccountInfo, 'inviteUrl'>;

  [types.TYPE_EXCHANGE_RATE_UPDATE]: ExchangeRateState;
  [types.TYPE_SETTING_BOT_BUTTON_TYPE_CHANGED]: BotButtonSetting;
  [types.TYPE_TICKER_PRICE_CURRENCY_TYPE_CHANGED]: TickerPriceType;
  /** When the balance histories of the portfolio were updated, in whole seconds since 1970. */
  [types.TYPE_SET_PORTFOLIO_UPDATE_TIME]: number;

  /**
   * The list travels with its owner's id, so that the state can tell whose keys it holds.
   */
  [types.TYPE_KEY_INFO_LIST_UPDATE]: { userId: string; keyInfos: KeyInfo[] };
  [types.TYPE_FAVORITE_SYMBOL_LIST_UPDATE]: { userId: string; favoriteSymbols: FavoriteSymbol[] };
  /**
   * Without `tradeSelectedInfo` the action describes the state in which no key is selected.
   */
  [types.TYPE_TRADE_SELECTED_DATA_UPDATE]: { tradeSelectedInfo?: TradeSelectedInfo };
  [types.TYPE_AD_CONFIG_UPDATE]: AdConfig;

  [types.TYPE_SETTING_KLINE_INTERVAL_CHANGED]: Interval;
  [types.TYPE_SETTING_DEFAULT_AREA_CHANGED]: DefaultAreaIntervals;
  [types.TYPE_SETTING_INDICATOR_CHANGED]: IndicatorSettingChange;
}

export type AppActionType = keyof AppActionData;

/**
 * Builds one object type per action and then joins them by indexing with all the keys. For
 * `TYPE_THEME_REVERSE_TICKER` this gives a `data` of type boolean, and a check of `type` narrows
 * `data` to match. A single object type with two independent unions would also allow mismatched
 * pairs.
 */
export type AppAction = {
  [T in AppActionType]: { type: T; data: AppActionData[T] };
}[AppActionType];
