import type { ExchangeOrderType } from '@kestrelvane/trade_lib';

/** What is shared: the `type` parameter of the share screen. */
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

/** What an order is shared as, if it can be. `share/orderShareFigures` knows its figures. */
export const botShareTypes: Readonly<Record<ExchangeOrderType, ShareType | undefined>> = {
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
};

/** Where it goes: an app on the device, the photo library, or whatever the device offers. */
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
