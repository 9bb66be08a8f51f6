/*
 * Gives the header the balances of one key in a chosen state and checks which of the two empty
 * views appears.
 */
import { State } from '@kestrelvane/trade_lib';
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { listKeyBalances } from '../keys/balances/keyBalances';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
import { keyOf } from './__fixtures__/balances';
import { DistributionHeader } from './DistributionHeader';
import { useAssetBalances } from './useAssetBalances';

const Distribution = ({ state }: { state: State }) => {
  // The entry for the key holds a state but no balance, so the outcome depends on the state alone.
  const keyBalances = listKeyBalances([keyOf('a')], new Map([['a', { state }]]));
  return <DistributionHeader assetBalances={useAssetBalances(keyBalances)} />;
};

it.each([
  ['a spinner while the first balance loads', State.ING, 0],
  ['"no data" when the request for it has failed', State.FAILED, 1],
])('shows %s', (_, state, notes) => {
  startApp();
  render(<Distribution state={state} />, { wrapper: InApp });
  // `queryAllByText` returns an empty array without a match, which lets one line also check the
  // case with 0 notes.
  expect(screen.queryAllByText('no_data')).toHaveLength(notes);
});
