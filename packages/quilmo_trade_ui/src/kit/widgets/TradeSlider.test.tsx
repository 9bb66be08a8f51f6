/*
 * Checks that the thumb keeps its own position once its owner stops passing `progress`, starting
 * from 0.5.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { TradeSlider } from './TradeSlider';

test('the slider stays where the user left it when `progress` is omitted', () => {
  const onProgressChanged = vi.fn();
  const slider = (progress?: number) => (
    <TradeSlider progress={progress} onProgressChanged={onProgressChanged} />
  );
  const { rerender } = renderInTheme(slider(0.5));
  const thumb = screen.getByRole('slider');
  rerender(slider());
  fireEvent.keyDown(thumb, { key: 'PageUp' });
  // Renders again after the key press, still without `progress`: the thumb must show the 0.6 it
  // reported, not fall back to 0.5.
  rerender(slider());
  expect(thumb.getAttribute('aria-valuenow')).toBe('60');
  expect(onProgressChanged.mock.lastCall?.[0].nativeEvent.progress).toBe(0.6);
});
