import type { ExchangeOrderType } from '@kestrelvane/trade_lib';

/** The `type` parameter of the share screen. */
export const ShareType = {
  grid: 'grid',
  trailingStop: 'trailingStop',
  ig: 'ig',
  dca: 'dca',
  twap: 'twap',
  gridPro: 'gridPro',
  gridClassic: 'gridClassic',
  gridShort: 'gridShort',
  gridLoan: 'gridLoan',
  gridLeverage: 'gridLeverage',
  gridLeverageShort: 'gridLeverageShort',
  leverage: 'leverage',
  poster: 'poster',
  smartTrade: 'smartTrade',
  futurePosition: 'futurePosition',
  fsa: 'fsa',
  invitePoster: 'invitePoster',
  sr: 'sr',
  gridV3: 'gridV3',
  gridFuture: 'gridFuture',
  martingale: 'martingale',
  cm_fsa: 'cm_fsa',
  screen_shot: 'screen_shot',
  profit: 'profit',
} as const;
export type ShareType = (typeof ShareType)[keyof typeof ShareType];

/**
 * The share type of each order type; undefined if such orders can't be shared.
 * `share/orderShareFigures` calculates the numbers on the picture.
 */
export const botShareTypes = {
  grid: ShareType.grid,
  grid_classic: ShareType.gridClassic,
  grid_pro: ShareType.gridPro,
  grid_v3: ShareType.gridV3,
  short_grid: ShareType.gridShort,
  loan_grid: ShareType.gridLoan,
  leverage_grid: ShareType.gridLeverage,
  short_leverage_grid: ShareType.gridLeverageShort,
  future_grid: ShareType.gridFuture,
  ig: ShareType.ig,
  trailing_stop: ShareType.trailingStop,
  smart_trade: ShareType.smartTrade,
  aip: ShareType.dca,
  fsa: ShareType.fsa,
  cm_fsa: ShareType.cm_fsa,
  smart_rebalance: ShareType.sr,
  twap: undefined,
  trailing_buy: undefined,
  trailing_sell: undefined,
  'stop-limit': undefined,
  stop_limit_pro: undefined,
  limit: undefined,
  market: undefined,
} as const satisfies Record<ExchangeOrderType, ShareType | undefined>;

type BotShareTypes = typeof botShareTypes;
/** The order types that can't be shared. */
export type UnsharedOrderType = {
  [Type in ExchangeOrderType]: BotShareTypes[Type] extends undefined ? Type : never;
}[ExchangeOrderType];

/**
 * Where a picture is shared to: an app, the photo library (`SavePicture`), or the device's share
 * sheet (`Other`).
 */
export const ShareTarget = {
  WeChat: 'WeChat',
  WeChatTimeline: 'WeChatTimeline',
  Telegram: 'Telegram',
  Line: 'Line',
  KakaoTalk: 'KakaoTalk',
  QQ: 'QQ',
  SavePicture: 'SavePicture',
  WhatsApp: 'WhatsApp',
  Other: 'Other',
} as const;
export type ShareTarget = (typeof ShareTarget)[keyof typeof ShareTarget];
