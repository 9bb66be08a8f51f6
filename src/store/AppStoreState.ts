import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { DateFormatter, LocaleRecord } from '@kestrelvane/ui_base';
import type { DefaultAreaIntervals, IndicatorSetting, Interval } from '../device/chartTypes';
import type { AdConfig } from './adConfig';
import type { AppThemeData } from './createThemeData';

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

/**
 * Whether an authenticator is bound to the account. `NOT_CONFIRMED`: begun, but no code entered yet.
 */
export const OtpState = {
  BOUND: 'bound',
  NOT_BOUND: 'not_bound',
  NOT_CONFIRMED: 'not_confirmed',
} as const;
export type OtpState = (typeof OtpState)[keyof typeof OtpState];

export interface BoundAccount {
  /** An e-mail address or a phone number. */
  account: string;
  account_type: 'phone_number' | 'email';
}

/** The signed-in user, as the account service describes them. */
export interface AccountProfile {
  /** The user's id; undefined while nobody is signed in. */
  userId?: string;
  accounts?: BoundAccount[];
  nickname?: string;
  avatar?: string;
  otpState?: OtpState;
  inviteUrl?: string;
}

export interface AccountInfo extends AccountProfile {
  /** False until it is known whether somebody is signed in. */
  isInitialized: boolean;
}

export interface ExchangeRateState {
  /** The code of the user's currency in capitals, such as "EUR". */
  currency: string;
  /** How many units of the currency one US dollar is worth. */
  exchangeRate: number;
}

export const BotButtonSide = { left: 'left', right: 'right' } as const;
export type BotButtonSide = (typeof BotButtonSide)[keyof typeof BotButtonSide];

/** The sizes of the floating button. The normal size is stored as "left". */
export const BotButtonSize = { default: 'left', min: 'min' } as const;
export type BotButtonSize = (typeof BotButtonSize)[keyof typeof BotButtonSize];

export interface BotButtonSetting {
  side: BotButtonSide;
  size: BotButtonSize;
}

export interface DrawerConfig {
  sizeType: 'max';
}

/** One imported exchange API key. The key itself stays in the operator's vault. */
export interface KeyInfo {
  exchange: string;
  key_id: string;
  /** The name that the user has given to the key; may be empty. */
  alias: string;
  /** The key's number among the user's keys of the same exchange, from 1. */
  exchangeIndex: number;
  /** True when the exchange no longer accepts the key. */
  isExpired: boolean;
}

export interface KeyInfoList {
  isInitialized: boolean;
  /** The id of the user whose keys these are; empty when nobody is signed in. */
  userId: string;
  keyInfos: KeyInfo[];
}

export interface FavoriteSymbol {
  exchange: string;
  base: string;
  quote: string;
}

export interface FavoriteSymbolList {
  isInitialized: boolean;
  /** The id of the user whose favourites these are; empty when nobody is signed in. */
  userId: string;
  favoriteSymbols: FavoriteSymbol[];
}

/** The user's selection on the trading screens: a key, spot or futures, and a pair. */
export interface TradeSelectedInfo {
  keyInfo: KeyInfo;
  isFuture: boolean;
  symbol: ExchangeSymbol;
}

export interface TradeSelectedData {
  isInitialized: boolean;
  /** The selected key and pair; undefined while no key is imported. */
  tradeSelectedInfo?: TradeSelectedInfo;
}

export interface MixData {
  /** When the portfolio history last gained data, in whole seconds since 1970; 0 before that. */
  portfolioUpdateTime: number;
}

/** How coin prices are shown: in the user's fiat currency, or in the quote coin. */
export const TickerPriceType = { fiat: 'fiat', quote: 'quote' } as const;
export type TickerPriceType = (typeof TickerPriceType)[keyof typeof TickerPriceType];
