/*
 * Checks a selection of colours for both themes, with and without swapped price colours, and the
 * font weight that depends on the platform. `toMatchObject` ignores the colours that aren't
 * listed.
 */
import { expect, test } from 'vitest';
import { QuilmoTheme } from './QuilmoTheme';

test('creates a dark theme with swapped price colours', () => {
  // Swapping makes rising prices red and falling ones green, but leaves `warning` alone, which
  // depends only on light or dark.
  expect(QuilmoTheme('dark', true, 'ios')).toMatchObject({
    isDark: true,
    isLight: false,
    warning: '#D03939',
    colorIncrease: '#F04848',
    colorIncreaseGradientStart: '#FF6A5B',
    c_increase_1: '#F04848',
    c_increase_2: '#D03939',
    c_decrease_2: '#009E64',
    c_393C43_5C6068: '#DBDEE6',
    c_333333_FFFFFF: '#fff',
    c_FFFFFF_000000: '#000000',
    styles: { assistantText: { fontWeight: '500', color: '#5C6068' } },
  });
});

test('creates a light theme', () => {
  expect(QuilmoTheme('light', false, 'android')).toMatchObject({
    isLight: true,
    warning: '#F04848',
    c_increase_1: '#00B070',
    c_increase_2: '#00B070',
    c_FFFFFF_000000: '#FFFFFF',
    styles: { assistantText: { fontWeight: 'bold', color: '#AEB2BD' } },
  });
});

// The name is the only difference: even `isDark` is true for "sepia".
test('keeps an unknown name, and uses the dark colours for it', () => {
  expect(QuilmoTheme('sepia', false, 'ios')).toEqual({
    ...QuilmoTheme('dark', false, 'ios'),
    name: 'sepia',
  });
});
