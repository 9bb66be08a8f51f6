/*
 * Tests that the filter sheet keeps choices to itself until the user confirms them. Each test
 * reads the filter from the shared provider before and after its clicks.
 */
import { BotFilterProvider } from '@kestrelvane/quilmo_trade_ui';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { Config } from '../../../device/Config';
import { InApp } from '../../../start/__fixtures__/InApp';
import { settle, startApp } from '../../../start/__fixtures__/phone';
import { TYPE_TRADE_SELECTED_DATA_UPDATE } from '../../../store/actionTypes';
import { dispatch } from '../../../store/dispatch';
import { selectionOf } from '../../__fixtures__/selection';
import { BotOrderFilter } from './BotOrderFilter';

/**
 * This instance is shared by all tests here, so `beforeEach` must set the filter again before it
 * renders the sheet.
 */
const filter = BotFilterProvider.shared;
const currentFilter = () => firstValueFrom(filter.getBotFilterInfo());

beforeEach(async () => {
  startApp();
  dispatch(TYPE_TRADE_SELECTED_DATA_UPDATE, { tradeSelectedInfo: selectionOf('kucoin') });
  filter.setBotFilterInfo({ cardMode: 'miniMode', orderPairType: 1, orderType: 'all' });
  render(<BotOrderFilter />, { wrapper: InApp });
  await act(settle);
});

it('starts with the current filter, and confirming without a change keeps the filter', async () => {
  const before = await currentFilter();
  // `getByText` throws if the text is missing, so this line is a check: the description of
  // `miniMode` shows that the sheet started from the current filter.
  screen.getByText('bot_filter_by_card_style_content_2');
  fireEvent.click(screen.getByText('trade_enter'));
  expect(await currentFilter()).toEqual(before);
});

it('applies a choice only after the user confirms, and stores the card mode', async () => {
  const before = await currentFilter();
  fireEvent.click(screen.getByText('bot_filter_by_card_style_3'));
  fireEvent.click(screen.getByText('trade_bot_grid_all'));
  // The description follows the tile at once, while the provider still holds the old filter.
  screen.getByText('bot_filter_by_card_style_content_3');
  expect(await currentFilter()).toEqual(before);
  fireEvent.click(screen.getByText('trade_enter'));
  // Both choices arrive together: `miniMode` has become `nanoMode`, and pair type 1 has become 0.
  expect(await currentFilter()).toEqual({
    cardMode: 'nanoMode',
    orderPairType: 0,
    orderType: 'all',
  });
  expect(await Config.getString('order_card_mode')).toBe('nanoMode');
});
