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
