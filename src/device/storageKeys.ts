/** The keys of local storage. Where a key is only a prefix, "_" and the named part follow it. */
export const LocalStorageKey = {
  KEY_APP_FIRST_INSTALL_INFO: 'key_app_first_install_info',
  KEY_APP_VERSION_INFO: 'key_app_version_info',
  KEY_HIDE_BALANCE: 'key_hide_balance',
  KEY_SHOW_DRAWER_CLOSE_TUTOR: 'key_show_drawer_close',
  KEY_BOT_TRADE_BUTTON_SETTING: 'key_bot_trade_button_setting',
  KEY_SEARCH_HISTORY: 'key_search_history',
  /** Whether the user has closed an ad. Only a prefix: the ad's id follows. */
  KEY_AD_CLOSED: 'key_ad_closed',
  KEY_AD_CONFIG: 'key_ad_config',
  KEY_ACTIVE_CONFIG: 'key_active_config',
  KEY_HIDE_SMALL_HOLDINGS: 'key_hide_small_holdings',
  /** The past balances of an exchange key. Only a prefix: the key's id follows. */
  KEY_HISTORY_BALANCE: 'history_balance',
  KEY_HISTORY_BALANCE_RANGE: 'key_history_balance_range',
  KEY_KLINE_INTERVAL: 'key_kline_interval',
  KEY_DEFAULT_AREA_SETTING: 'key_default_area_setting',
  KEY_INDICATOR_SETTING: 'key_indicator_setting',
  KEY_TICKER_PRICE_TYPE: 'key_ticker_price_type',
  KEY_APP_ACCOUNT_RECORD: 'key_app_account_record',
  /**
   * The user's favourite pairs. Only a prefix: the user's id follows, which is empty when signed
   * out.
   */
  KEY_FAVORITE_SYMBOL_LIST: 'key_favorite_symbol_list',
  ALERT_TRADE_BOT_SWITCH: 'ALERT_TRADE_BOT_SWITCH',
  /**
   * The tab that was open last. Only a prefix: `Main` follows for the bottom tab, and a bottom
   * tab's name for its top tab.
   */
  INITIAL_PAGE: 'initial_page',
  /**
   * Whether the help page of a bot type is new to the user. Only a prefix: the order type of the
   * bot follows.
   */
  TRADE_TUTORIAL_RED_DOT: 'TRADE_TUTORIAL_RED_DOT',
  KEY_WARN_CLOSED: 'key_warn_closed',
  KEY_SYMBOL_PICKER_SORT_METHOD: 'key_symbol_picker_sort_method',
} as const;

/**
 * Local storage key of the notification settings. They are deleted at sign-out, so that the next
 * user doesn't see them.
 */
export const NOTIFICATION_SETTING_KEY = 'key_notification_setting';

/**
 * Keys of the native settings store. This app uses only those of the account, of the operator's
 * exchange (`QUILMO_API_KEY_IMPORTED`) and of the bots' cards (`ORDER_CARD_MODE`).
 */
export const ConfigKey = {
  LINK_JSON: 'link_json',
  LINK_FOLLOW_LIST: 'link_follow_list',
  LINK_RECEIVE_NOTIFICATION_LIST: 'receive_notification_list',
  LINK_SHOW_INFO_CARD: 'link_show_info_card',
  LINK_CHANNEL_ALL: 'link_channel_all_',
  RSS_JSON: 'rss_json',
  RSS_FOLLOW_LIST: 'rss_follow_list',
  ACCOUNT_INFO: 'account_info_new',
  ACCOUNT_TOKEN: 'account_token',
  QUILMO_HAVE_BALANCE: 'quilmo_have_balance',
  CHECK_QUILMO_BALANCE: 'quilmo_balance_checked',
  QUILMO_MIGRATE_FLAG: 'quilmo_migrate_flag',
  PLANT_AGENCY_JSON: 'plant_agency_json',
  EXCHANGE_BALANCE_RANK_JSON: 'exchange_balance_rank_json',
  /**
   * Whether the user has added their account on the operator's own exchange. Only a prefix: the
   * user's id follows.
   */
  QUILMO_API_KEY_IMPORTED: 'quilmo_api_key_imported',
  INITIAL_PAGE: 'initial_page',
  ORDER_CARD_MODE: 'order_card_mode',
} as const;
