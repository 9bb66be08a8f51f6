/*
 * Opens a modal while a button has the focus, and checks that closing it returns the focus and
 * keeps the button within the Tab key's reach.
 */
import { render } from '@testing-library/react';
import { Modal, View } from 'react-native';
import { expect, test } from 'vitest';

test('the Tab key still reaches the button that has opened a modal', () => {
  const button = document.body.appendChild(document.createElement('button'));
  button.focus();
  const { unmount } = render(
    <Modal>
      <View tabIndex={0} />
    </Modal>,
  );
  expect(document.activeElement).not.toBe(button);
  unmount();
  expect(document.activeElement).toBe(button);
  expect(button.tabIndex).toBe(0);
});
