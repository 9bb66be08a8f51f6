/*
 * Pins the names, market suffixes and icon names that ExchangeDisplay derives from exchange ids.
 */
import { describe, expect, it } from 'vitest';
import { ExchangeDisplay } from './ExchangeDisplay';
import { exchangeNames } from './exchangeNames';

describe('exchange names', () => {
  it('exist for all 102 exchanges', () => {
    expect(exchangeNames.size).toBe(102);
  });

  it.each([
    ['kucoin', 'Kucoin'],
    ['gdax', 'GDAX'],
    ['hbtc', 'BHEX'],
    ['quilmo', 'Quilmo'],
    ['quilmo.v2', 'Quilmo'],
    ['quilmo.binance.swap', 'Quilmo'],
    ['kvavg', 'Average'],
    ['upbit', 'UPbit'],
    ['constructor', 'constructor'],
  ])('shows %s as %s', (id, name) => {
    expect(ExchangeDisplay.display(id)).toBe(name);
  });

  // Without isSpot no market is added, and an empty name stays empty.
  it.each([
    ['mxc', 'MEXC', true, 'MEXC(Spot)'],
    ['mxc', 'MEXC', false, 'MEXC(Futures)'],
    ['mxc', 'MEXC', undefined, 'MEXC'],
    ['mxc', '', true, ''],
    ['hitbtc', 'HitBTC', true, 'HitBTC'],
  ])('adds the market to the name: %s, "%s", isSpot %s', (id, name, isSpot, marked) => {
    expect(ExchangeDisplay.displayIfSwap(id, name, isSpot)).toBe(marked);
  });

  // Shows that a leading underscore is dropped and a hyphen becomes an underscore.
  it.each([
    ['_1broker', '1broker'],
    ['bit-z', 'bit_z'],
    ['quilmo.v2', 'quilmo'],
    ['quilmo.binance.swap', 'quilmo.binance.swap'],
    ['kvavg', 'average'],
  ])('names the icon of %s %s', (id, name) => {
    expect(ExchangeDisplay.res_name(id)).toBe(name);
  });
});
