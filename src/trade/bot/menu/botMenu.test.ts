import {
  ExchangeID,
  type ExchangeOrderType,
  MARKET_ORDER_SUPPORT_DESC,
} from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { creationForms } from '../create/creationForms';
import { getBotMenuConfig, getBotMenuItem } from './botMenu';

const { QUILMOV2, BINANCE, BITGET } = ExchangeID;
const str = (id: string) => id;

const none = { mainBots: [], gridBots: [], trailingBots: [], otherBots: [] };

it.each([
  {
    exchange: QUILMOV2,
    isFuture: false,
    offered: {
      mainBots: ['grid_v3'],
      gridBots: ['ig', 'leverage_grid', 'loan_grid', 'short_grid', 'short_leverage_grid'],
      trailingBots: ['smart_trade', 'trailing_sell', 'trailing_buy'],
      otherBots: ['aip', 'twap'],
    },
  },
  {
    exchange: BINANCE,
    isFuture: false,
    offered: {
      ...none,
      mainBots: ['grid'],
      trailingBots: ['trailing_stop'],
      otherBots: ['stop-limit'],
    },
  },
  { exchange: BINANCE, isFuture: true, offered: { ...none, mainBots: ['future_grid'] } },
  { exchange: BITGET, isFuture: false, offered: none },
  { exchange: 'an exchange without a row', isFuture: false, offered: none },
  { exchange: undefined, isFuture: false, offered: none },
])(
  'offers the bot types that $exchange supports (futures: $isFuture)',
  ({ exchange, isFuture, offered }) => {
    const menu = getBotMenuConfig(str, false, exchange, isFuture);
    const types = Object.entries(menu).map(([list, items]: [string, { orderType: string }[]]) => [
      list,
      items.map(({ orderType }) => orderType),
    ]);
    expect(Object.fromEntries(types)).toEqual(offered);
  },
);

it('offers every bot type that has a form on one of the exchanges', () => {
  const menus = Object.keys(MARKET_ORDER_SUPPORT_DESC).flatMap((exchange) => [
    getBotMenuConfig(str, false, exchange),
    getBotMenuConfig(str, false, exchange, true),
  ]);
  const withForm = Object.entries(creationForms).filter(([, form]) => form);
  const isOffered = (type: string) =>
    menus.some((menu) => getBotMenuItem(menu, type as ExchangeOrderType));
  expect(withForm.map(([type]) => type).filter((type) => !isOffered(type))).toEqual([]);
});

it('finds the entry of a bot type in every list of the menu', () => {
  const menu = getBotMenuConfig(str, false, BINANCE);
  expect(getBotMenuItem(menu, 'grid')?.title).toBe('grid_bot');
  expect(getBotMenuItem(menu, 'trailing_stop')?.title).toBe('bot_house_card_trailing_sell');
  expect(getBotMenuItem(menu, 'grid_v3')).toBeUndefined();
});
