/*
 * Checks the selectors through what a user sees and presses: texts, radio roles, menus and the
 * back key. Selectors whose choice is held by a parent are wrapped in small stateful components or
 * rendered again with new props, so that a press or a changed value travels the whole way round.
 * The test of the advanced fields goes through a mocked storage, which starts empty for each test.
 */
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressBack } from '../../../../../web/phone/BackHandler';
import { lightTheme, renderInTheme } from '../../__fixtures__/renderInTheme';
import { PText } from '../text/PText';
import { AdvancedSettingRow } from './AdvancedSettingRow';
import { DropDownView } from './DropDownView';
import { PercentSelector } from './PercentSelector';
import { SelectText } from './SelectText';
import { SwitchTabBar, SwitchTabItem } from './SwitchTabBar';
import { SwitchTabBar3, SwitchTabType } from './SwitchTabBar3';
import { TouchableList } from './TouchableList';

/**
 * Throws when no element, or more than one, has exactly this text, so a press can't silently miss.
 */
const press = (text: string) => fireEvent.click(screen.getByText(text));
/**
 * The text of the selected radio, or null when none is selected. Two selected radios make the
 * query throw, so this also checks that a choice is exclusive.
 */
const chosen = () => screen.queryByRole('radio', { checked: true })?.textContent ?? null;

/**
 * Holds the choice as a parent would. It starts undefined, which lets the test see how the switch
 * behaves before anything was chosen.
 */
const Sides = ({ onSelected }: { onSelected: (side: SwitchTabItem) => void }) => {
  const [side, setSide] = useState<SwitchTabItem>();
  const select = (item: SwitchTabItem) => {
    setSide(item);
    onSelected(item);
  };
  return <SwitchTabBar value={side} leftTitle="Buy" rightTitle="Sell" onSelected={select} />;
};

test('a switch with two titles selects the pressed one, and ignores presses on the selected one', () => {
  const onSelected = vi.fn();
  renderInTheme(<Sides onSelected={onSelected} />);
  // The repeated titles are the presses to be ignored. The first "Buy" is one of them, too:
  // without a value, the switch already counts its left side as selected.
  for (const title of ['Buy', 'Sell', 'Sell', 'Buy', 'Buy']) {
    press(title);
    expect(chosen()).toBe(title);
  }
  // Five presses lead to two calls: Buy (ignored), Sell (right), Sell (ignored), Buy (left), Buy
  // (ignored).
  expect(onSelected.mock.calls.flat()).toEqual([SwitchTabItem.right, SwitchTabItem.left]);

  // The left side is selected at this point, so the Enter key has a change to make.
  const sell = screen.getByRole('radio', { name: 'Sell' });
  for (const type of ['keyDown', 'keyUp'] as const) fireEvent[type](sell, { key: 'Enter' });
  expect(chosen()).toBe('Sell');
});

test('a switch with three titles selects the pressed one', () => {
  const onSelected = vi.fn();
  renderInTheme(
    <SwitchTabBar3 leftTitle="1%" centerTitle="5%" rightTitle="Any" onSelected={onSelected} />,
  );
  // No value is passed, and the right tab is selected from the start.
  expect(chosen()).toBe('Any');
  press('5%');
  press('Any');
  expect(onSelected.mock.calls.flat()).toEqual([SwitchTabType.center, SwitchTabType.right]);
});

test('fractions are shown as whole percentages, and only a listed one is selected', () => {
  // The fractions are picked for their rounding. 0.29 * 100 is 28.999999999999996, so merely
  // cutting off the decimals would show 28%, while rounding to the nearest whole number would turn
  // 0.999 into 100% instead of 99%.
  const props = { items: [0.07, 0.29, 0.999, 1], onSelect: vi.fn() };
  const { rerender } = renderInTheme(<PercentSelector {...props} value={0.29} />);
  expect(screen.getAllByRole('radio').map((chip) => chip.textContent)).toEqual([
    '7%',
    '29%',
    '99%',
    '100%',
  ]);
  expect(chosen()).toBe('29%');
  // 0.3 lies close to 0.29 but isn't in the list, so no chip may be selected in its place.
  rerender(<PercentSelector {...props} value={0.3} />);
  expect(chosen()).toBeNull();
});

test('a disabled text still reports presses', () => {
  const onSelected = vi.fn();
  renderInTheme(<SelectText text="1d" disabled selected onSelected={onSelected} />);
  press('1d');
  expect(onSelected).toHaveBeenCalledWith('1d');
});

test('a menu closes after a choice, by a custom row, and by the back key', async () => {
  // Both Copy and Share get this function, so the single call expected below also proves that the
  // disabled Share didn't call it.
  const onPress = vi.fn();
  renderInTheme(
    <DropDownView
      dropDownItems={[
        { key: 'copy', title: 'Copy', onPress },
        { key: 'share', title: 'Share', disabled: true, onPress },
        { key: 'own', children: (setOpen) => <PText onPress={() => setOpen(false)}>Own</PText> },
      ]}
    >
      <p>Menu</p>
    </DropDownView>,
  );
  const menu = () => screen.queryByRole('menu');
  const open = async () => {
    press('Menu');
    await screen.findByRole('menu');
    // Lets pending promises and effects finish before the next press.
    await act(async () => {});
  };
  await open();
  press('Share');
  expect(menu()).not.toBeNull();
  press('Copy');
  expect(menu()).toBeNull();
  expect(onPress).toHaveBeenCalledTimes(1);

  await open();
  press('Own');
  expect(menu()).toBeNull();

  await open();
  // True means that the menu has used the key. The press runs inside `act` so that the menu has
  // been rendered again before the next line looks for it.
  act(() => expect(pressBack()).toBe(true));
  expect(menu()).toBeNull();
});

test('an option with sub-options is only selected in its menu, and then shows the sub-option', async () => {
  const onItemPress = vi.fn();
  const options = [
    { value: { value: 60, label: 'Minute' }, subs: [] },
    {
      value: { value: 0, label: 'Hours' },
      subs: [1, 4, 12].map((value) => ({ value, label: `${value} h` })),
    },
  ];
  // The list gets its choice from these props, so a press alone doesn't change `activeIndex`; the
  // test renders the list again, as a parent would.
  const list = (activeIndex: number, value: number) => (
    <TouchableList
      theme={lightTheme}
      options={options}
      activeIndex={activeIndex}
      defaultSubValue={value}
      onItemPress={onItemPress}
    />
  );
  // The value 4 fits a sub-option of Hours, but index 0 decides: Minute is selected.
  const { rerender } = renderInTheme(list(0, 4));
  expect(chosen()).toBe('Minute');
  press('Minute');
  press('Hours');
  await screen.findByRole('menu');
  // Minute has no sub-options and is reported at once, even though it was selected already. Hours
  // has only opened its menu, so there is no second call yet.
  expect(onItemPress.mock.calls).toEqual([[0, options[0]]]);
  press('12 h');
  // The arguments are the option's index and the option, then the same for the sub-option: 12 is
  // at index 2 of 1, 4, 12.
  expect(onItemPress).toHaveBeenLastCalledWith(1, options[1], 2, { value: 12, label: '12 h' });
  rerender(list(1, 12));
  screen.getByText('12 h');
  // No sub-option has the value 7, so the list still shows the last choice.
  rerender(list(1, 7));
  screen.getByText('12 h');
  rerender(list(1, 1));
  screen.getByText('1 h');
  // With no active option, the label goes back from the sub-option to the option's own name.
  rerender(list(-1, 1));
  expect(chosen()).toBeNull();
  screen.getByText('Hours');
});

/**
 * Outlives the components, so a form that is mounted again within a test finds what the earlier
 * one saved.
 */
const stored = new Map<string, string>();

// Empties the storage first, so that no test depends on what another has saved.
beforeEach(() => {
  stored.clear();
  vi.spyOn(getTradeDependencyInstance(), 'getLocalStorage').mockReturnValue({
    // Like the app's storage, this one returns "" for an unknown key.
    getItem: async (key: string) => stored.get(key) ?? '',
    setItem: async (key: string, text: string) => void stored.set(key, text),
    removeItem: async (key: string) => void stored.delete(key),
  });
});

const Form = () => {
  // Stays undefined until the row reports a state. The text "advanced: false" therefore appears
  // only after that report, and waiting for it means waiting for the storage to be read.
  const [isAdvanced, setAdvanced] = useState<boolean>();
  return (
    <>
      <AdvancedSettingRow
        localStorageKey="fsa_advanced_setting"
        isAdvanced={isAdvanced ?? false}
        onIsAdvancedChanged={setAdvanced}
      />
      <p>{`advanced: ${isAdvanced}`}</p>
    </>
  );
};

test('the advanced fields are expanded or collapsed as the user left them', async () => {
  const first = renderInTheme(<Form />);
  await screen.findByText('advanced: false');
  fireEvent.click(screen.getByRole('button', { expanded: false }));
  await screen.findByText('advanced: true');
  first.unmount();

  // The state of the first form went with it when it was unmounted, so "true" can only come from
  // the storage.
  const second = renderInTheme(<Form />);
  await screen.findByText('advanced: true');
  second.unmount();
  // Only the exact text that the row writes may count as expanded; "TRUE" in capitals leaves the
  // fields collapsed.
  stored.set('fsa_advanced_setting', 'TRUE');
  renderInTheme(<Form />);
  await screen.findByText('advanced: false');
});
