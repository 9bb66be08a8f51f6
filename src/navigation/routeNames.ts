/**
 * The names of every screen and tab. This module imports nothing, so that any part of the app can
 * name a screen without loading it.
 */

/**
 * The routes of the app's only stack. The values of five routes differ from their keys, because the
 * trading screens navigate by these values.
 */
export const AppRouterName = {
  Main: 'Main',
  SignIn: 'SignIn',
  SignUp: 'SignUp',
  ResetPassword: 'ResetPassword',
  GoogleAuth: 'GoogleAuth',
  GoogleAuthBind: 'GoogleAuthBind',
  GoogleAuthUnBind: 'GoogleAuthUnBind',
  Share: 'Share',
  QRScanner: 'QRScanner',
  BotCreateBtnSetting: 'BotCreateBtnSetting',
  ExchangeRate: 'ExchangeRate',
  ChooseExchange: 'ChooseExchange',
  SymbolPick: 'SymbolPick',
  SymbolSearch: 'SymbolSearch',
  Search: 'Search',
  Settings: 'Settings',
  MyProfile: 'MyProfile',
  Security: 'Security',
  Contact: 'Contact',
  About: 'About',
  ApiKeyManager: 'ApiKeyManager',
  ImportKeyChooseEx: 'ImportKeyChooseEx',
  ImportKey: 'ImportKey',
  UpdateKey: 'UpdateKey',
  ImportKeyFromRank: 'ImportKeyFromRank',
  GridProDetail: 'gridProDetail',
  TwapOrderDetail: 'twapOrderDetail',
  DcaOrderDetail: 'dcaOrderDetail',
  MarginSetting: 'MarginSetting',
  GridLoanInterest: 'gridLoanInterestPage',
  OrderStuckReport: 'GridStuckReport',
  HistoryOrder: 'HistoryOrder',
  Web: 'Web',
  Video: 'Video',
  CoinMarket: 'CoinMarket',
  DefaultAreaSetting: 'DefaultAreaSetting',
  EmailAuthUnBind: 'EmailAuthUnBind',
  GoogleAuthReset: 'GoogleAuthReset',
  CodeInput: 'CodeInput',
  SetPassword: 'SetPassword',
  RuntimeState: 'RuntimeState',
  AddAlert: 'AddAlert',
  MyAlert: 'MyAlert',
  AlertExchange: 'AlertExchange',
  NotificationSetting: 'NotificationSetting',
  CoinBigOrder: 'CoinBigOrder',
} as const;
export type AppRouterName = (typeof AppRouterName)[keyof typeof AppRouterName];

/** The bottom tabs. */
export const MainRouterName = {
  Watchlist: 'Watchlist',
  Trade: 'Trade',
  Account: 'Account',
} as const;
export type MainRouterName = (typeof MainRouterName)[keyof typeof MainRouterName];

/** The top tabs inside the Trade tab. */
export const TradeRouterName = {
  Portfolio: 'Portfolio',
  Bot: 'Bot',
  Manual: 'Manual',
  Rank: 'Rank',
} as const;
export type TradeRouterName = (typeof TradeRouterName)[keyof typeof TradeRouterName];

/** The top tabs inside the Watchlist tab. */
export const WatchlistRouterName = {
  Spot: 'Spot',
  Picks: 'Picks',
  CoinCap: 'CoinCap',
  Rise: 'Rise',
  Fall: 'Fall',
  Volume: 'Volume',
  TurnoverRate: 'TurnoverRate',
  Exchanges: 'Exchanges',
  ExchangeCoin: 'ExchangeCoin',
  Ranks: 'Ranks',
} as const;
export type WatchlistRouterName = (typeof WatchlistRouterName)[keyof typeof WatchlistRouterName];

/** The tabs of the Rank page. */
export const RankRouterName = {
  WhaleLatest: 'WhaleLatest',
  Hot: 'Hot',
  Gainer: 'Gainer',
} as const;
