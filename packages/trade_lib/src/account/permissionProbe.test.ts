import { expect, it } from 'vitest';
import { resolvePermissionResult } from './permissionProbe';

const outcome = (market: string, error: unknown): unknown => {
  let result: unknown;
  try {
    resolvePermissionResult(market, error).subscribe((value) => {
      result = value;
    });
  } catch (thrown) {
    return thrown === error ? 'thrown on' : thrown;
  }
  return result;
};

it.each([
  ['okex', { code: -1, message: 'okex client.InvalidOrder: size' }, true],
  ['okex', 'order refused: Quantity too low', true],
  ['okex', { message: 'Quantity too low' }, 'thrown on'],
  ['okex', { message: 'no such key' }, 'thrown on'],
  ['bibox', { message: 'bibox{"error":{"code":"3000"}}' }, true],
  ['bibox', { message: 'bibox{"error":{"code":2040}}' }, 'thrown on'],
  ['bibox', { message: 'bibox is closed' }, 'thrown on'],
  ['coinpark.cc', { message: 'coinpark{"error":{"code":3000}}' }, true],
  ['gate.io', { message: 'gateio{"code":12}' }, true],
  ['gate.io', { message: 'gateio{"code":7}' }, 'thrown on'],
  ['gate.io', { message: 'gateio 502' }, 'thrown on'],
  ['bit-z', { code: 1, data: 'Price entry error' }, true],
  ['bit-z', undefined, 'thrown on'],
])('reads the refusal of %s: %j', (market, error, expected) => {
  expect(outcome(market, error)).toBe(expected);
});
