/*
 * Checks that TutorialTipsToast shows its bubble right after the first render, with the storage
 * stubbed.
 */
import { screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { lightTheme, renderInTheme } from '../../__fixtures__/renderInTheme';
import { LocalStorageTool } from '../../kit/host/LocalStorageTool';
import { TutorialTipsToast } from './TutorialTipsToast';

// The component calls useNavigation while it renders, which would throw outside a navigation
// container.
vi.mock('@react-navigation/native', () => ({ useNavigation: () => ({}) }));

test('the first visit shows the complete tip at once, without measuring it first', () => {
  // The stub emits as soon as the effect subscribes, so the test can query without waiting.
  vi.spyOn(LocalStorageTool, 'get').mockReturnValue(of(''));
  vi.spyOn(LocalStorageTool, 'set').mockReturnValue();
  renderInTheme(<TutorialTipsToast themeData={lightTheme} $st={$st} />);
  const tip = screen.getByText('bot_strategy_tutorial_tips');
  expect(getComputedStyle(tip).color).toBe('rgb(255, 255, 255)');
});
