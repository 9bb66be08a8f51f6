/*
 * Checks the texts of the market card for an unknown and a known total. The data hook is mocked,
 * so each case hands its total straight to the card.
 */
import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { CoinCapHeader } from './CoinCapHeader';
import { useCoinCapTotal } from './coinCapData';

vi.mock('./coinCapData', () => ({ useCoinCapTotal: vi.fn() }));

const market = {
  cap_total: 2.51e9,
  cap_change_percent_24h: 0,
  cap_change_percent_7d: 0.0123,
  cap_change_percent_30d: -0.2,
};

// Changes are fractions: 0.0123 reads +1.23%. A change of 0 still counts as known and gets a plus
// sign.
it.each([
  ['while they are unknown', undefined, ['--', '--', '--', '--']],
  ['once they are known', market, ['2.51B', '+0.00%', '+1.23%', '-20.00%']],
])('shows the figures of the whole market %s', (_, total, figures) => {
  vi.mocked(useCoinCapTotal).mockReturnValue(total);
  startApp();
  render(<CoinCapHeader refreshId={0} />, { wrapper: InApp });
  // The pattern picks the figures and skips the titles. They come in document order: total, 24
  // hours, 7 days, 30 days.
  const texts = screen.getAllByText(/--|%$|B$/).map(({ textContent }) => textContent);
  expect(texts).toEqual(figures);
});
