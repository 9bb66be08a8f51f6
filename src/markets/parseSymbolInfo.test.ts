/*
 * Checks the names, icons and flags that `parseSymbolInfo` derives from a base, which can differ
 * by exchange: HOT reads HYDRO on quilmo.v2 but stays HOT on mxc.
 */
import { expect, it } from 'vitest';
import { parseSymbolInfo } from './parseSymbolInfo';

it.each([
  ['BTC.SWAP', 'mxc', { baseDisplay: 'BTC', baseName: 'BTC.SWAP', isFuture: true }],
  ['.SWAP', 'mxc', { baseIcon: '.SWAP', isFuture: false }],
  ['ETH3P', 'quilmo.v2', { baseIcon: 'ETH', baseName: 'ETH3L', isLeverage: true }],
  ['ETH1M', 'quilmo.v2', { baseIcon: 'ETH', baseDisplay: 'ETH1S', isLeverage: true }],
  ['ETH1P', 'quilmo.v2', { baseIcon: 'ETH1P', isLeverage: false }],
  ['3P', 'quilmo.v2', { baseIcon: '3P', isLeverage: false }],
  ['HOT', 'quilmo.v2', { baseIcon: 'HOT', baseDisplay: 'HYDRO' }],
  ['HOT', 'mxc', { baseDisplay: 'HOT' }],
  ['ETH3P', 'mxc', { baseDisplay: 'ETH3P', isLeverage: false }],
])('shows the base %s on %s', (base, exchange, shown) => {
  // No quote is passed, so it must come back as an empty string. `toMatchObject` ignores the
  // fields that a row doesn't list.
  const info = parseSymbolInfo({ base, exchange });
  expect(info).toMatchObject({ base, quote: '', exchange, ...shown });
});
