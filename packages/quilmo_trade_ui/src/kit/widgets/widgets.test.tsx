/*
 * Renders three widgets in the theme and checks them through their roles, labels and ARIA
 * attributes, as assistive technology would find them. Each test stands alone and uses the real
 * components with mocked callbacks.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { GradientButton } from './GradientButton';
import { RadiusTabBar } from './RadiusTabBar';
import { TradeSlider } from './TradeSlider';

test('the slider stays where the user left it when `progress` is omitted', () => {
  const onProgressChanged = vi.fn();
  const slider = (progress?: number) => (
    <TradeSlider progress={progress} onProgressChanged={onProgressChanged} />
  );
  const { rerender } = renderInTheme(slider(0.5));
  const thumb = screen.getByRole('slider');
  // From here on the parent passes no `progress`, so the slider must hold the 0.5 itself. The
  // second render without it, after the key, must not reset the value either.
  rerender(slider());
  fireEvent.keyDown(thumb, { key: 'PageUp' });
  rerender(slider());
  // Page Up adds a tenth: 0.5 becomes 0.6, which the attribute gives in percent and the event as a
  // fraction.
  expect(thumb.getAttribute('aria-valuenow')).toBe('60');
  expect(onProgressChanged.mock.lastCall?.[0].nativeEvent.progress).toBe(0.6);
});

test('a tab shows its page', () => {
  renderInTheme(
    <RadiusTabBar
      data={[
        { index: 0, title: 'Add' },
        { index: 1, title: 'Reduce' },
      ]}
    />,
  );
  const [add, reduce] = screen.getAllByRole('tab');
  // The first tab is selected before any press.
  expect(add?.getAttribute('aria-selected')).toBe('true');
  fireEvent.click(screen.getByText('Reduce'));
  expect(reduce?.getAttribute('aria-selected')).toBe('true');
});

test('a gradient button ignores presses while disabled, and shows a spinner while loading', () => {
  const onPress = vi.fn();
  renderInTheme(
    <>
      <GradientButton text="Report" disable onPress={onPress} />
      <GradientButton text="Send" loading onPress={onPress} />
    </>,
  );
  fireEvent.click(screen.getByLabelText('Report'));
  expect(onPress).not.toHaveBeenCalled();
  // The label still finds the button while the spinner replaces its text.
  expect(screen.getByLabelText('Send').textContent).toBe('');
});
