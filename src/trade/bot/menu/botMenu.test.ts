/*
 * Builds menus from the trade library's own support table and checks which bot types they offer on
 * the spot and futures markets. The cases cover exchanges with and without a row in that table,
 * and the link to `creationForms`: a type that has a form must be reachable from a menu. The last
 * test looks up single entries by their type.
 */
import {
  ExchangeID,
  type ExchangeOrderType,
  MARKET_ORDER_SUPPORT_DESC,
} from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { creationForms } from '../create/creationForms';
import { type BotMenuItem, getBotMenuConfig, getBotMenuItem } from './botMenu';

const { QUILMOV2, BINANCE, BITGET } = ExchangeID;
/**
 * Returns the message id itself, so titles can be compared with ids and not with translated texts.
 */
const str = (id: string) => id;

it.each([
  {
    exchange: QUILMOV2,
    isFuture: false,
    offered: ['mainBots grid_v3', 'gridBots ig', 'trailingBots smart_trade', 'otherBots aip'],
    // A newer grid has replaced this type.
    hidden: 'grid_pro',
  },
  {
    exchange: BINANCE,
    isFuture: false,
    offered: ['mainBots grid', 'trailingBots trailing_stop', 'otherBots stop-limit'],
    hidden: 'future_grid',
  },
  { exchange: BINANCE, isFuture: true, offered: ['mainBots future_grid'], hidden: 'grid' },
  { exchange: BITGET, isFuture: false, offered: [], hidden: 'future_grid' },
] as const)(
  'offers the bot types that $exchange supports (futures: $isFuture)',
  ({ exchange, isFuture, offered, hidden }) => {
    const menu = getBotMenuConfig(str, false, exchange, isFuture);
    // Gives texts such as "mainBots grid_v3", so one comparison checks both the type and the list
    // that holds it.
    const entries = Object.entries(menu).flatMap(([list, items]: [string, BotMenuItem[]]) =>
      items.map(({ orderType }) => `${list} ${orderType}`),
    );
    expect(entries).toEqual(expect.arrayContaining([...offered]));
    expect(getBotMenuItem(menu, hidden)).toBeUndefined();
    const types = Object.values(menu).flatMap((items: BotMenuItem[]) =>
      items.map(({ orderType }) => orderType),
    );
    // The opposite direction: the menu may not hold a type that the exchange doesn't support.
    expect(MARKET_ORDER_SUPPORT_DESC[exchange]?.support).toEqual(expect.arrayContaining(types));
  },
);

it.each(['an exchange without a row', undefined])('offers no bots for %s', (exchange) => {
  expect(Object.values(getBotMenuConfig(str, false, exchange)).flat()).toEqual([]);
});

it('offers every bot type that has a form on one of the exchanges', () => {
  const menus = Object.keys(MARKET_ORDER_SUPPORT_DESC).flatMap((exchange) => [
    getBotMenuConfig(str, false, exchange),
    getBotMenuConfig(str, false, exchange, true),
  ]);
  const withForm = Object.entries(creationForms).filter(([, form]) => form);
  const isOffered = (type: string) =>
    menus.some((menu) => getBotMenuItem(menu, type as ExchangeOrderType));
  // Compares the missing types with an empty list, so a failure names them.
  expect(withForm.map(([type]) => type).filter((type) => !isOffered(type))).toEqual([]);
});

it('finds the entry of a bot type in every list of the menu', () => {
  const menu = getBotMenuConfig(str, false, BINANCE);
  expect(getBotMenuItem(menu, 'grid')?.title).toBe('grid_bot');
  expect(getBotMenuItem(menu, 'trailing_stop')?.title).toBe('bot_house_card_trailing_sell');
  expect(getBotMenuItem(menu, 'grid_v3')).toBeUndefined();
});
