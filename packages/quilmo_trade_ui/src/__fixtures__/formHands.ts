import type { Str } from '@kestrelvane/ui_base';
import { act, fireEvent, isInaccessible, screen } from '@testing-library/react';

/** Spells a message as its id with its values, so that a test sees both. */
export const $st: Str = (id, values) => (values ? `${id} ${Object.values(values).join(' ')}` : id);

/** Taps the newest view with this text that can be seen, as soon as there is one. */
export const press = async (text: string): Promise<void> => {
  const found = await screen.findAllByText(text);
  const shown = found.findLast((view) => !isInaccessible(view));
  await act(async () => void (shown && fireEvent.click(shown)));
};

export const field = (name: string | RegExp) =>
  screen.getByRole<HTMLInputElement>('textbox', { name });

export const type = (name: string | RegExp, value: string): Promise<void> =>
  act(async () => void fireEvent.input(field(name), { target: { value } }));

export const fieldValues = () =>
  screen.getAllByRole<HTMLInputElement>('textbox').map(({ value }) => value);
