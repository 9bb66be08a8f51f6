/**
 * Every action of the application store. This module imports nothing, so that all others can import
 * it.
 */

export const TYPE_THEME_CHANGE_THEME = 'type_theme_change_theme';
export const TYPE_THEME_REVERSE_TICKER = 'type_theme_reverse_ticker';

/**
 * Carries the type of the format; the reducer builds the formatter from it.
 */
export const TYPE_CHANGE_DATE_FORMATTER = 'type_change_date_formatter';

/**
 * Replaces the whole account like a sign-in, but doesn't overwrite another user's saved account.
 */
export const TYPE_ACCOUNT_INIT = 'type_account_init';
export const TYPE_ACCOUNT_SIGN_IN = 'type_account_sign_in';
export const TYPE_ACCOUNT_SIGN_UP = 'type_account_sign_up';
/**
 * The reducer ignores the data of this action and keeps nothing of the account.
 */
export const TYPE_ACCOUNT_SIGN_OUT = 'type_account_sign_out';
/**
 * Merged into the account if the user is the same; otherwise it replaces the account.
 */
export const TYPE_ACCOUNT_REFRESH_INFO = 'type_account_refresh_info';
export const TYPE_ACCOUNT_REFRESH_OTP = 'type_account_refresh_otp';
export const TYPE_ACCOUNT_UPDATE_NICKNAME = 'type_account_update_nickname';
export const TYPE_ACCOUNT_UPDATE_AVATAR = 'type_account_update_avatar';
export const TYPE_ACCOUNT_UPDATE_INVITE_URL = 'type_account_update_invite_url';

export const TYPE_EXCHANGE_RATE_UPDATE = 'TYPE_EXCHANGE_RATE_UPDATE';

/**
 * Carries side and size together, even if only one of them changes.
 */
export const TYPE_SETTING_BOT_BUTTON_TYPE_CHANGED = 'type_setting_bot_button_type_changed';
export const TYPE_TICKER_PRICE_CURRENCY_TYPE_CHANGED = 'type_ticker_price_currency_type_changed';
export const TYPE_SET_PORTFOLIO_UPDATE_TIME = 'TYPE_SET_PORTFOLIO_UPDATE_TIME';

export const TYPE_KEY_INFO_LIST_UPDATE = 'TYPE_KEY_INFO_LIST_UPDATE';
export const TYPE_FAVORITE_SYMBOL_LIST_UPDATE = 'TYPE_FAVORITE_SYMBOL_LIST_UPDATE';
export const TYPE_TRADE_SELECTED_DATA_UPDATE = 'TYPE_TRADE_SELECTED_DATA_UPDATE';
/**
 * Has no effect if the version equals the one in the store.
 */
export const TYPE_AD_CONFIG_UPDATE = 'TYPE_AD_CONFIG_UPDATE';

export const TYPE_SETTING_KLINE_INTERVAL_CHANGED = 'type_setting_kline_interval_changed';
/**
 * Carries the intervals of all slots, not just the changed one.
 */
export const TYPE_SETTING_DEFAULT_AREA_CHANGED = 'type_setting_default_area_changed';
export const TYPE_SETTING_INDICATOR_CHANGED = 'type_setting_indicator_changed';
