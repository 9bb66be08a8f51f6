/*
 * Checks that appRoutes has a details page for each bot type with a creation form, by recording
 * the routes that openBotDetails navigates to.
 */
import { openBotDetails } from '@kestrelvane/quilmo_trade_ui/src/bots/list/openBotDetails';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { expect, it, vi } from 'vitest';
import { creationForms } from '../trade/bot/create/creationForms';
import { appRoutes } from './appRoutes';

it('has the details page of every bot type that users can create', () => {
  const navigate = vi.fn();
  for (const [orderType, form] of Object.entries(creationForms)) {
    if (form) openBotDetails({ navigate } as never, { orderType } as ExchangeOrder);
  }
  const openedRoutes = navigate.mock.calls.map(([route]) => route);
  const routes: readonly string[] = appRoutes.map(({ name }) => name);
  // Makes sure that routes were recorded at all: with an empty list, the next check would pass
  // without testing anything.
  expect(openedRoutes).toContain('gridProDetail');
  expect(openedRoutes.filter((route) => !routes.includes(route))).toEqual([]);
});
