/*
 * Drives the note dialog through its positional entry point and records what the returned
 * observable emits. The tests cover who is asked, which text the dialog starts with, and what
 * submitting and skipping emit.
 */
import { getTradeDependencyInstance, PRODUCT_TYPE, type Ticker } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { act, fireEvent, screen } from '@testing-library/react';
import { EMPTY, type Observable, of, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { AlertIfUserNeedSubmitText, type TotalAssets } from './notePrompt';

/**
 * Joins the id and the values, so that expected texts show which percentage was passed.
 */
const $st: Str = (id, values) => (values ? `${id} ${Object.values(values).join(' ')}` : id);

const publishers = [
  { user_id: 'u1', publish_type: 1 },
  { user_id: 'u2', publish_type: 2 },
];
const pair = { base: 'BTC', quote: 'ETH' };
/**
 * With 60,000 USD and 20 ETH for one BTC, one ETH is worth 60,000 / 20 = 3,000 USD.
 */
const ticker = { latest: 20, fiat: 60000 } as Ticker;

/**
 * Collects the emitted notes, then 'end' on completion, so that one comparison checks both.
 */
const ask = (userId: string, assets: Observable<TotalAssets> = EMPTY, investment = 1) => {
  renderInTheme(null);
  const events: unknown[] = [];
  act(() => {
    AlertIfUserNeedSubmitText(
      $st,
      theme,
      publishers,
      userId,
      investment,
      () => assets,
      false,
      true,
      pair,
    ).subscribe({ next: (note) => events.push(note), complete: () => events.push('end') });
  });
  return events;
};

const product = vi.spyOn(getTradeDependencyInstance(), 'getProductType');
// `void` matters: Vitest would call a function returned from `beforeEach` as a clean-up, and
// `mockReturnValue` returns the mock itself.
beforeEach(() => void product.mockReturnValue(PRODUCT_TYPE.QUILMO));

test.each([
  [PRODUCT_TYPE.KV, 'u1'],
  [PRODUCT_TYPE.QUILMO_LITE, 'u1'],
  [PRODUCT_TYPE.QUILMO, 'u2'],
  [PRODUCT_TYPE.QUILMO, 'u3'],
])('on %s the user %s is not asked for a note', (type, userId) => {
  product.mockReturnValue(type);
  expect(ask(userId)).toEqual([undefined, 'end']);
});

// 3,000 of 90,000 USD is 3.33 per cent. A total of zero, a failed query and an empty one leave the
// percentage out, but the dialog must still open.
test.each([
  // The bot invests 1 ETH, which is worth 3,000 USD.
  { assets: of({ ticker, total: 90000 }), text: 'create_order_invest_percentage 3.33' },
  { assets: of({ ticker, total: 0 }), text: '' },
  { assets: throwError(() => new Error('offline')), text: '' },
  { assets: EMPTY, text: '' },
])('the note of a publisher starts with "$text"', ({ assets, text }) => {
  const events = ask('u1', assets);
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe(text);
  fireEvent.click(screen.getByText('trade_submit'));
  expect(events).toEqual([text, 'end']);
  expect(screen.queryByRole('textbox')).toBeNull();
});

// Skipping drops the text already typed.
test('the note may be skipped', () => {
  const events = ask('u1');
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Why not' } });
  fireEvent.click(screen.getByText('trade_skip'));
  expect(events).toEqual([undefined, 'end']);
});
