/*
 * Tests `pressBack` with plain listeners, a modal and alerts, which all share one order: what was
 * added last is asked first. The result tells whether something handled the press, so listeners
 * must be removed at the end of a test, or they would answer in the next one.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Alert, BackHandler, Modal, View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { pressBack } from './BackHandler';

test('the back key calls the newest listener first, until one handles the press', () => {
  const calledListeners: string[] = [];
  const listen = (name: string, isHandled: boolean) =>
    BackHandler.addEventListener('hardwareBackPress', () => {
      calledListeners.push(name);
      return isHandled;
    });
  const oldest = listen('oldest', true);
  const middle = listen('middle', true);
  const newest = listen('newest', false);

  expect(pressBack()).toBe(true);
  // "newest" returns false and passes the press on; "middle" returns true, so "oldest" is never
  // asked.
  expect(calledListeners).toEqual(['newest', 'middle']);

  middle.remove();
  oldest.remove();
  expect(pressBack()).toBe(false);
  newest.remove();
});

test('the back key closes only the topmost dialog', () => {
  const closeModal = vi.fn();
  const dismissed = vi.fn();
  render(
    <Modal onRequestClose={closeModal}>
      <View />
    </Modal>,
  );
  // Opened after the modal, the alert gets the first press, and the modal the second.
  Alert.alert('Tip', 'Delete this key?', [], { cancelable: true, onDismiss: dismissed });

  pressBack();
  expect(dismissed).toHaveBeenCalledOnce();
  expect(closeModal).not.toHaveBeenCalled();

  pressBack();
  expect(closeModal).toHaveBeenCalledOnce();
});

test('an alert that is not cancelable closes through its buttons only, and once', () => {
  const onPress = vi.fn();
  Alert.alert('Tip', 'Please sign in again', [{ text: 'Cancel' }, { text: 'Sign in', onPress }]);

  // The alert handles the press but stays open, so the button can still be clicked below.
  expect(pressBack()).toBe(true);
  fireEvent.keyUp(document.body, { key: 'Escape' });
  fireEvent.click(screen.getByRole('button', { name: 'Sign in' }));

  expect(onPress).toHaveBeenCalledOnce();
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(pressBack()).toBe(false);
});
