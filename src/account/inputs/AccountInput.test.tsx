/*
 * Enters text into the account field and checks the account that it reports, including how pasted
 * phone numbers are split into prefix and digits.
 */
import { BaseProvider, DateFormatter, QuilmoTheme } from '@kestrelvane/ui_base';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import type { AccountKind } from '../accountRules';
import { AccountInput, type AccountInputHandle } from './AccountInput';
import type { SignType } from './accountKinds';

const theme = QuilmoTheme('light', false, 'android');
const dateFormatter = new DateFormatter();

// Signing in recognises any known prefix, while signing up is fixed to +886. That is why +86 stays
// in the text there and gives +886+8613800138000. The odd characters are deliberate: invisible
// direction marks around one number and non-breaking hyphens in another must be dropped.
it.each<[SignType, AccountKind, string, string]>([
  ['signIn', 'phone_number', '13800138000', '+8613800138000'],
  ['signIn', 'phone_number', '+8613800138000', '+8613800138000'],
  ['signIn', 'phone_number', '\u202a+86 (138) 0013-8000\u202c', '+8613800138000'],
  ['signIn', 'phone_number', '+886 912‑345‑678', '+886912345678'],
  ['signUp', 'phone_number', '+886912345678', '+886912345678'],
  ['signUp', 'phone_number', '+8613800138000', '+886+8613800138000'],
  ['signUp', 'email', 'ada@example.org', 'ada@example.org'],
])('on the %s screen, a %s entered as %s becomes %s', (from, accountCode, text, account) => {
  const onValueChanged = vi.fn();
  const input = createRef<AccountInputHandle>();
  const show = (kind: AccountKind) => (
    <BaseProvider
      theme={theme}
      locale={{ locale: 'en', messages: {} }}
      dateFormatter={dateFormatter}
    >
      <AccountInput ref={input} from={from} accountCode={kind} onValueChanged={onValueChanged} />
    </BaseProvider>
  );
  const { rerender } = render(show(accountCode));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
  expect(onValueChanged).toHaveBeenLastCalledWith(account);

  // After clearing, a phone field still reports its bare prefix. Only the switch to e-mail makes
  // the account empty, which shows that no prefix is carried over.
  act(() => input.current?.clear());
  rerender(show('email'));
  expect(onValueChanged).toHaveBeenLastCalledWith('');
});
