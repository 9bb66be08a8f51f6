/*
 * Checks that the view of the loading favourites stays silent at first, and shows a message after
 * ten seconds.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { PicksEmptyView } from './PicksEmptyView';

it('says so when the favourites take long to load', () => {
  startApp();
  // The fake clock must be in place before the render, or the view would start a real timer.
  vi.useFakeTimers();
  render(
    <NavigationContainer>
      <PicksEmptyView loading />
    </NavigationContainer>,
    { wrapper: InApp },
  );
  expect(screen.queryByText('loading_takes_long')).toBeNull();
  act(() => vi.advanceTimersByTime(10_000));
  screen.getByText('loading_takes_long');
});
