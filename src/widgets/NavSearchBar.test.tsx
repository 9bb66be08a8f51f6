/*
 * Goes through one whole search: open the field, type, clear, type again and cancel. The steps
 * build on each other, so their order matters, and the reported texts are compared at the end.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppProvider } from '../start/App';
import { NavSearchBar } from './NavSearchBar';

// The bar is rendered without a navigator, so only the navigation hook is replaced and the rest of
// the module stays real.
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ goBack() {}, canGoBack: () => false }),
}));

it('opens a search field, with a clear button while the user types', async () => {
  const onTextChanged = vi.fn();
  render(
    <AppProvider>
      <NavSearchBar title="Currencies" placeholder="Search" onTextChanged={onTextChanged} />
    </AppProvider>,
  );
  fireEvent.click(await screen.findByRole('button', { name: 'Search' }));
  const field = screen.getByRole('textbox', { name: 'Search' });
  const clear = () => screen.queryByRole('button', { name: 'Delete' });
  const type = (value: string) => fireEvent.change(field, { target: { value } });
  expect(document.activeElement).toBe(field);
  expect(clear()).toBeNull();

  type('eu');
  expect(clear()).not.toBeNull();
  fireEvent.blur(field);
  expect(clear()).toBeNull();
  fireEvent.focus(field);
  // If the button were missing, the click would go to the field, and the next check would fail.
  fireEvent.click(clear() ?? field);
  expect(field).toHaveProperty('value', '');

  type('us');
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  screen.getByRole('heading', { name: 'Currencies' });
  // Clearing and cancelling each report an empty text, while opening, blurring and focusing report
  // nothing.
  expect(onTextChanged.mock.calls).toEqual([['eu'], [''], ['us'], ['']]);
});
