/*
 * Tests the explanation of long waits through `LoadingView`, once on a page covered by another and
 * once without any navigator. Fake timers replace the real wait.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { NavigationLeft } from '../headers/NavigationLeft';
import { LoadingView } from './LoadingView';

const Stack = createNativeStackNavigator();
const LATE = { loading_takes_long: 'No answer yet', navigate_back: 'Back' };

const wait = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
const isExplained = () => screen.queryByText('No answer yet') !== null;

test('a long wait is explained, but only counts once the page is focused', () => {
  vi.useFakeTimers();
  // The initial state opens `Top` over `Below`, so the page with the spinner starts without the
  // focus.
  renderInTheme(
    <NavigationContainer initialState={{ routes: [{ name: 'Below' }, { name: 'Top' }] }}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Below" component={LoadingView} />
        <Stack.Screen name="Top" component={NavigationLeft} />
      </Stack.Navigator>
    </NavigationContainer>,
    LATE,
  );
  // Far longer than the delay of 6 seconds, so time counted on the covered page would show the
  // text here.
  wait(20);
  expect(isExplained()).toBe(false);
  fireEvent.click(screen.getByLabelText('Back'));
  // 5 seconds after the page got the focus the text is still missing; 2 more make 7, past the
  // delay.
  wait(5);
  expect(isExplained()).toBe(false);
  wait(2);
  expect(isExplained()).toBe(true);
});

test('a long wait outside of all pages is explained, too', () => {
  vi.useFakeTimers();
  renderInTheme(<LoadingView />, LATE);
  wait(7);
  expect(isExplained()).toBe(true);
});
