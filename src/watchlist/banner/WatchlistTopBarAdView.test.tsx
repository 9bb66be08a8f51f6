/*
 * Checks that a press on a promotion opens its address in the Web page, and opens nothing when
 * there is no address.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { WatchlistTopBarAdView } from './WatchlistTopBarAdView';

/**
 * Vitest moves vi.mock above the imports, so the function its factory uses must be hoisted too.
 */
const navigate = vi.hoisted(() => vi.fn());
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ navigate }),
}));

it.each([
  ['the page of a promotion', 'https://example.com/', [['Web', { url: 'https://example.com/' }]]],
  ['no empty page for a promotion without an address', undefined, []],
])('opens %s', (_, url, pages) => {
  // Both cases share this mock, so calls from the first must not count in the second.
  navigate.mockClear();
  startApp();
  const promotion = { title: 'Bots earn sideways', url };
  render(<WatchlistTopBarAdView banner={{ kind: 'promotion', promotion, close: () => {} }} />, {
    wrapper: InApp,
  });
  fireEvent.click(screen.getByText('Bots earn sideways'));
  expect(navigate.mock.calls).toEqual(pages);
});
