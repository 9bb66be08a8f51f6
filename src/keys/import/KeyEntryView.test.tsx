/*
 * Opens the import and the update page for a KuCoin key and checks which address the tutorial
 * button passes to `openOutside`.
 */
import { fireEvent, screen } from '@testing-library/react';
import { beforeAll, expect, it, vi } from 'vitest';
import { openPage } from '../../start/__fixtures__/openPage';
import { dispatch } from '../../store/dispatch';
import { keyOf } from '../../trade/__fixtures__/selection';
import { openOutside } from '../../web/openOutside';

vi.mock('../../web/openOutside', () => ({ openOutside: vi.fn() }));
beforeAll(() => Promise.all([import('./ImportKeyPage'), import('./UpdateKeyPage')]));

it.each([
  ['ImportKey', { exchange: 'kucoin' }],
  ['UpdateKey', { keyInfo: keyOf('kucoin') }],
])("%s offers the tutorial of the key's own exchange", async (page, params) => {
  // The store gets a user before the page opens, because the form runs `useSignChecker`.
  dispatch('type_account_init', { userId: '1' });
  await openPage(page, params);
  fireEvent.click(await screen.findByRole('button', { name: 'Tutorial' }));
  // Both cases share the mock, so only its last call is compared.
  expect(openOutside).toHaveBeenLastCalledWith(expect.stringContaining('kucoin'));
});
