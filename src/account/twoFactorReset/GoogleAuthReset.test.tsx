/*
 * Opens the reset page with different route params and stored accounts, and checks whether it
 * shows the e-mail form or a service number for SMS. The params take precedence over the stored
 * accounts.
 */
import { screen } from '@testing-library/react';
import { beforeAll, expect, it } from 'vitest';
import { SMS_SERVICE_NUMBER, SMS_SERVICE_NUMBER_TAIWAN } from '../../messages/addresses';
import { openPage } from '../../start/__fixtures__/openPage';
import { AppState } from '../../start/AppState';

beforeAll(() => import('./GoogleAuthReset'));

const MAIL = 'ada@kestrelvane.example';

// With two stored accounts the first one decides, so the phone number wins over the e-mail address
// behind it. With neither params nor accounts, the page falls back to the phone variant and the
// general number.
it.each([
  [{ type: 'email', account: MAIL }, [], MAIL],
  [{ type: 'phone_number', account: '+886912345678' }, [], SMS_SERVICE_NUMBER_TAIWAN],
  [{ type: 'phone_number', account: '+8613912345678' }, [], SMS_SERVICE_NUMBER],
  [{}, [{ account: MAIL, account_type: 'email' }], MAIL],
  [
    {},
    [
      { account: '+886912345678', account_type: 'phone_number' },
      { account: MAIL, account_type: 'email' },
    ],
    SMS_SERVICE_NUMBER_TAIWAN,
  ],
  [{}, [], SMS_SERVICE_NUMBER],
] as const)(
  'opened with %j by a user with the accounts %j, the page shows %s',
  async (params, accounts, shown) => {
    AppState.store.dispatch({ type: 'type_account_init', data: { accounts: [...accounts] } });
    await openPage('GoogleAuthReset', params);

    // The address is the value of an input field, which a search by text would not find.
    if (shown === MAIL) expect(await screen.findByDisplayValue(shown)).toBeTruthy();
    else expect(await screen.findByText(shown)).toBeTruthy();
  },
);
