/*
 * Checks that a press on a tab moves the selection, read from `aria-selected`.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { RadiusTabBar } from './RadiusTabBar';

test('a tab shows its page', () => {
  renderInTheme(
    <RadiusTabBar
      data={[
        { index: 0, title: 'Add' },
        { index: 1, title: 'Reduce' },
      ]}
    />,
  );
  // The roles are found in document order, so the first tab is "Add", selected by default.
  const [add, reduce] = screen.getAllByRole('tab');
  expect(add?.getAttribute('aria-selected')).toBe('true');
  fireEvent.click(screen.getByText('Reduce'));
  expect(reduce?.getAttribute('aria-selected')).toBe('true');
});
