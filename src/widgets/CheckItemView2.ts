/** A row for one choice of a long list, as on the trading screens. */
export { CheckItemView2 } from '@kestrelvane/quilmo_trade_ui';
