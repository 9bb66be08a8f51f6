import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PRODUCTION_HOSTS } from '../../../src/device/hostTable';
import { CoinIcon } from './icons';

it("loads icons from the built-in service if the page's server names none", () => {
  globalThis.kestrelvaneHost = { hostConfig: '{}' };
  const { container } = render(<CoinIcon coin={{ name: 'BTC' }} />);
  const address = container.querySelector('img')?.src;
  expect(address).toBe(`${PRODUCTION_HOSTS.iconHost.en}/coin/btc_3x.png`);
});
