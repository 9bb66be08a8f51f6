/*
 * Tests the back button, the search bar and the page of choices inside a native stack, because
 * they act on navigation. `openScreen` mounts the container with a ready history, so a test starts
 * either with a screen to return to or without one.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import type { CheckItem } from '../checkItems/CheckItem';
import { CheckItemPage } from '../checkItems/CheckItemPage';
import { NavigationLeft } from './NavigationLeft';
import { NavSearchBar } from './NavSearchBar';

const Stack = createNativeStackNavigator();

/** Opens `component` on top of `screenBelow`, or only `screenBelow`. */
const openScreen = (screenBelow: ComponentType, component?: ComponentType, params?: object) =>
  renderInTheme(
    <NavigationContainer
      initialState={{
        routes: component ? [{ name: 'Below' }, { name: 'Top', params }] : [{ name: 'Below' }],
      }}
    >
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Below" component={screenBelow} />
        {component && <Stack.Screen name="Top" component={component} />}
      </Stack.Navigator>
    </NavigationContainer>,
    { button_cancel: 'Cancel', navigate_back: 'Back' },
  );

const Below = () => <p>Below</p>;

test('the back button does nothing on the first screen of a stack', () => {
  // Without a second component the history has one route, so there is nothing to go back to.
  openScreen(NavigationLeft);
  fireEvent.click(screen.getByLabelText('Back'));
  expect(screen.getByLabelText('Back')).toBeTruthy();
});

/**
 * Shared by the module and not reset here: another test that types into `Coins` would add to the
 * calls compared below.
 */
const onTextChanged = vi.fn();
const Coins = () => (
  <NavSearchBar title="Coins" placeholder="Search coins" onTextChanged={onTextChanged} />
);

test('a search bar reports the input, and cancelling empties it', () => {
  openScreen(Coins);
  fireEvent.click(screen.getByRole('button', { name: 'Search coins' }));
  const field = screen.getByPlaceholderText<HTMLInputElement>('Search coins');
  expect(document.activeElement).toBe(field);
  fireEvent.change(field, { target: { value: 'bt' } });
  fireEvent.click(screen.getByText('Cancel'));
  // Typing reports 'bt', then cancelling reports the empty text, so that the parent can drop its
  // filter.
  expect(onTextChanged.mock.calls).toEqual([['bt'], ['']]);
  expect(field.value).toBe('');
});

test('a page of choices closes after a choice, except a disabled one', async () => {
  const chosen: CheckItem['id'][] = [];
  openScreen(Below, CheckItemPage, {
    title: 'Get the code by',
    itemList: [
      { id: 'sms', title: 'Text message', disable: true },
      { id: 'call', title: 'Voice call' },
    ],
    onCheck: ({ id }: CheckItem) => chosen.push(id),
  });
  // `void` discards the boolean that `fireEvent.click` returns, so the callback of `act` has no
  // result.
  act(() => void fireEvent.click(screen.getByText('Text message')));
  expect(screen.getByText('Get the code by')).toBeTruthy();
  act(() => void fireEvent.click(screen.getByText('Voice call')));
  // Polls, as the page may leave the tree some time after the press.
  await vi.waitFor(() => expect(screen.queryByText('Get the code by')).toBeNull());
  // The disabled choice reaches `onCheck` too: `disable` keeps the page open but doesn't suppress
  // the callback.
  expect(chosen).toEqual(['sms', 'call']);
});
