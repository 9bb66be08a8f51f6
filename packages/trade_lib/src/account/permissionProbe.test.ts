/*
 * Feeds sample exchange errors to resolvePermissionResult and expects either true or the same
 * error thrown again.
 */
import { expect, it } from 'vitest';
import { resolvePermissionResult } from './permissionProbe';

/**
 * Needs no await: the function throws before it returns a stream, and of(true) emits during
 * subscribe, so result is set by the time it is returned.
 */
const outcome = (market: string, error: unknown): unknown => {
  let result: unknown;
  try {
    resolvePermissionResult(market, error).subscribe((value) => {
      result = value;
    });
  } catch (thrown) {
    // Compares by identity, so an error that was copied or wrapped on the way would not count as
    // rethrown.
    return thrown === error ? 'rethrown' : thrown;
  }
  return result;
};

it.each([
  ['okex', { code: -1, message: 'okex client.InvalidOrder: size' }, true],
  ['okex', 'order refused: Quantity too low', true],
  ['okex', { message: 'Quantity too low' }, 'rethrown'],
  ['okex', { message: 'no such key' }, 'rethrown'],
  ['bibox', { message: 'bibox{"error":{"code":"3000"}}' }, true],
  ['bibox', { message: 'bibox{"error":{"code":2040}}' }, 'rethrown'],
  ['bibox', { message: 'bibox is closed' }, 'rethrown'],
  ['coinpark.cc', { message: 'coinpark{"error":{"code":3000}}' }, true],
  ['gate.io', { message: 'gateio{"code":12}' }, true],
  ['gate.io', { message: 'gateio{"code":7}' }, 'rethrown'],
  ['gate.io', { message: 'gateio 502' }, 'rethrown'],
  ['bit-z', { code: 1, data: 'Price entry error' }, true],
  ['bit-z', undefined, 'rethrown'],
])('finds out from the error of %s whether the key may trade: %j', (market, error, expected) => {
  expect(outcome(market, error)).toBe(expected);
});
