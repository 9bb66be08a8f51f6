/** One choice of a long list looks the same here as on the trading screens. */
export { CheckItemView2 } from '@kestrelvane/quilmo_trade_ui';
