import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { Constants } from './Constants';
import { IconManager } from './IconManager';
import { PText } from './PText';

vi.mock('./Constants', async (importOriginal) => {
  const { Constants: original } = await importOriginal<typeof import('./Constants')>();
  return { Constants: { ...original } };
});

beforeEach(() => {
  vi.spyOn(getTradeDependencyInstance(), 'getRunTimeHost').mockReturnValue({
    iconHost: 'https://icons.example',
  } as ReturnType<ReturnType<typeof getTradeDependencyInstance>['getRunTimeHost']>);
});

test.each([
  ['BTC.SWAP', '/coin/btc_3x.png'],
  ['btc.swap', '/coin/btc_swap_3x.png'],
  ['ETH/USDT', '/coin/eth_usdt_3x.png'],
  ['A[b]\\c', '/coin/a_b__c_3x.png'],
])('the icon of %s has the path %s', (coin, path) => {
  expect(IconManager.getCoinIconUri(coin)).toBe(`https://icons.example${path}`);
});

test.each([
  [true, 'bold', undefined, '500'],
  [true, 'normal', 'bold', 'normal'],
  [true, undefined, 'bold', '500'],
  [false, 'bold', undefined, 'bold'],
  [false, undefined, 'bold', 'bold'],
] as const)('on iOS (%s) weight %s over style %s is %s', (isIos, fontWeight, styled, drawn) => {
  const text = 'price';
  Object.assign(Constants, { isIos });
  render(
    <PText fontWeight={fontWeight} style={{ fontWeight: styled }}>
      {text}
    </PText>,
  );
  const { fontWeight: weight } = getComputedStyle(screen.getByText(text));
  expect(weight.replace('700', 'bold').replace('400', 'normal')).toBe(drawn);
});
