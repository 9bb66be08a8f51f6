/*
 * Renders small trees and reads the resulting DOM to check that what `BaseProvider` receives
 * reaches the components inside it, and that a text field passes on its caret colour. `Price`
 * needs the message, number and theme contexts at once, so a single text and its colour cover all
 * three.
 */
import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import {
  BaseProvider,
  DateFormatter,
  QuilmoTheme,
  Text,
  TextInput,
  type ThemeData,
  useStn,
  useStr,
  useStyle,
} from './index';

const locale = { locale: 'en-IN', messages: { price: 'Preis {value}' } };
const dateFormatter = new DateFormatter();
const light = QuilmoTheme('light', false, 'ios');
const dark = QuilmoTheme('dark', false, 'ios');

/**
 * Stays the same function between renders, as `useStyle` requires: it builds the styles again when
 * either this function or the theme changes.
 */
const createStyles = vi.fn((theme: ThemeData) => ({ title: { color: theme.colorText7 } }));

const Price = () => {
  const str = useStr();
  const stn = useStn();
  const styles = useStyle(createStyles);
  return <Text style={styles.title}>{str('price', { value: stn(1234567.5) })}</Text>;
};

test('a new theme changes the colours of all components, which build their styles once per theme', () => {
  const page = (theme: ThemeData) => (
    <BaseProvider locale={locale} theme={theme} dateFormatter={dateFormatter}>
      <Price />
    </BaseProvider>
  );

  const { rerender } = render(page(light));
  // The figure is at least 100, so it gets two decimals, and "en-IN" groups its digits as
  // 12,34,567.
  const title = screen.getByText('Preis 12,34,567.50');
  rerender(page(light));
  // The second render passes the same theme object, so the styles of the first one are reused.
  expect(createStyles).toHaveBeenCalledTimes(1);
  rerender(page(dark));
  expect(createStyles).toHaveBeenCalledTimes(2);
  expect(getComputedStyle(title).color).toBe('rgb(255, 255, 255)');
});

test('a text field colours its caret in browsers', () => {
  render(<TextInput selectionColor="#ff0000" aria-label="Price" />);
  expect(getComputedStyle(screen.getByLabelText('Price')).caretColor).toBe('rgb(255, 0, 0)');
});
