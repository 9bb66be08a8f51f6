/*
 * Checks which buttons still report presses when greyed, loading or disabled, and how their texts
 * and colours change. The tests render inside the theme, then click through the DOM and count mock
 * calls, or read texts and computed colours. A button that only looks disabled must report its
 * press, while a really disabled one must stay silent.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { BotTradeButton } from './BotTradeButton';
import { CreateButton } from './CreateButton';
import { FSAActionFooter } from './FSAActionFooter';
import { GradientButton } from './GradientButton';
import { PButton } from './PButton';
import { PButtonType } from './pButtonLook';
import { TradeButton } from './TradeButton';

/**
 * Finds the button by its accessible name, and throws if none or several match.
 */
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

// The title uses the first two columns, and the third holds the props under test. Loading expects
// 1, as the spinner alone doesn't block presses.
test.each([
  ['a disabled button', 0, { disabled: true }],
  ['a disabled cancel button', 0, { disabled: true, type: PButtonType.cancel }],
  ['a button that only looks disabled', 1, { fakeDisable: true, type: PButtonType.primary }],
  ['a loading button', 1, { loading: true }],
])('%s reports %i presses', (_, presses, props) => {
  const onPress = vi.fn();
  renderInTheme(<PButton text="Go" onPress={onPress} {...props} />);
  press('Go');
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('disabled buttons of all types look alike, and `fakeDisable` only affects primary ones', () => {
  renderInTheme(
    <>
      <PButton text="primary" type="primary" fakeDisable />
      <PButton text="cancel" type="cancel" disabled />
      <PButton text="untouched" type="cancel" fakeDisable />
    </>,
  );
  // Compares text colours only, since the fill of a greyed primary button depends on the product.
  const colourOf = (text: string) => getComputedStyle(screen.getByText(text)).color;
  expect(colourOf('primary')).toBe(colourOf('cancel'));
  // A cancel button ignores `fakeDisable` and keeps its '#000000', which the computed style
  // reports in this form.
  expect(colourOf('untouched')).toBe('rgb(0, 0, 0)');
});

test('greyed create buttons still report presses', () => {
  const onPress = vi.fn();
  renderInTheme(
    <>
      <TradeButton text="Create grid" isError onPress={onPress} />
      <CreateButton text="Buy" error onPress={onPress} />
    </>,
  );
  press('Create grid');
  press('Buy');
  // One mock serves both buttons, so 2 stands for one press from each.
  expect(onPress).toHaveBeenCalledTimes(2);
});

// The first footer is greyed but not disabled, so its press arrives. The second has the enabled
// colours but is disabled while submitting.
test.each([
  [{ enableCommit: false, submitting: false }, 1],
  [{ enableCommit: true, submitting: true }, 0],
])('a footer with %j commits %i times', (state, commits) => {
  const onCommit = vi.fn();
  renderInTheme(
    <FSAActionFooter
      {...state}
      cancelText="Back"
      commitText="Release"
      onCancel={vi.fn()}
      onCommit={onCommit}
    />,
  );
  press('Release');
  expect(onCommit).toHaveBeenCalledTimes(commits);
});

test('the floating button shows the pair unless it has a title or is small', () => {
  renderInTheme(
    <>
      <BotTradeButton base="BTC" quote="USDT" />
      <BotTradeButton base="ETH" quote="USDT" title="Copy" />
      <BotTradeButton base="LTC" quote="USDT" size="min" />
    </>,
    { create_new_bot: 'New bot' },
  );
  // The texts come in render order: the default title with its pair, the given title without one,
  // and nothing for the small button.
  expect(screen.getAllByRole('button').map((button) => button.textContent)).toEqual([
    'New bot(BTC/USDT)',
    'Copy',
    '',
  ]);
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
  // The label still finds the button, although the spinner has replaced its text.
  expect(screen.getByLabelText('Send').textContent).toBe('');
});
