/*
 * Checks which promotion is picked for a language and a moment, and how the configuration gets
 * from the server through the storage into the store. The tests set the clock themselves, so that
 * bounds can be tried to the second and half an hour passes at once.
 */
import { describe, expect, it, vi } from 'vitest';
import { settle, startApp } from '../start/__fixtures__/phone';
import { getActive } from './adConfig';
import { updateAdConfigIfNeed } from './adConfigSlice';

describe('the promotion that applies', () => {
  const now = '2026-06-01T12:00:00.000Z';
  const earlier = '2026-06-01T11:59:59.000Z';
  const later = '2026-06-01T12:00:01.000Z';
  const promotion = { url: 'https://offer.test', img: 'https://offer.test/a.png' };

  // Both bounds are inclusive: a promotion that starts or ends exactly now still applies. Texts
  // that aren't dates set no limit.
  it.each([
    [{}, true],
    [{ start: now }, true],
    [{ end: now }, true],
    [{ start: later }, false],
    [{ end: earlier }, false],
    [{ start: 'soon', end: 'never' }, true],
  ])('with the bounds %j: %s', (bounds, applies) => {
    vi.setSystemTime(now);
    const entry = { ...promotion, ...bounds };
    const config = { version: 1, active: { default: entry } };
    expect(getActive(config, 'ko')).toBe(applies ? entry : undefined);
  });

  it.each(['a text', ['a list'], { ...promotion, url: 5 }, { ...promotion, img: {} }])(
    'does not exist if the file has %j in its place',
    (entry) => {
      // The detour through JSON yields an untyped value, so that entries which `AdConfig` forbids
      // get past the compiler.
      const config = JSON.parse(JSON.stringify({ version: 1, active: { default: entry } }));
      expect(getActive(config, 'ko')).toBeUndefined();
    },
  );

  it('is never the default one while the language has its own', () => {
    vi.setSystemTime(now);
    const active = { ko: { ...promotion, end: earlier }, default: promotion };
    expect(getActive({ version: 1, active }, 'ko')).toBeUndefined();
    expect(getActive({ version: 1, active }, 'ja')).toBe(promotion);
    expect(getActive({ version: 1 }, 'ja')).toBeUndefined();
  });
});

it('is shown at once at the next start, and loaded again after half an hour', async () => {
  const file = { version: 1 };
  const requests: string[] = [];
  const services = (path: string) => {
    if (path !== '/kv/ad_config.json') throw new Error('not served');
    requests.push(path);
    // Answers with a copy, so that raising `file.version` later can't change an object that the
    // store already holds.
    return { ...file };
  };
  startApp(services);
  await settle();
  // This start has no services, so version 1 can only come from what the first start stored.
  const getState = startApp();
  await settle();
  expect(getState().adConfig).toEqual({ version: 1 });

  const getNextState = startApp(services);
  await settle();
  const start = Date.now();
  file.version = 2;
  const refreshAfter = async (minutes: number) => {
    vi.setSystemTime(start + minutes * 60_000);
    updateAdConfigIfNeed();
    await settle();
  };
  // 29 minutes are less than the interval, so the call returns before it sends anything.
  await refreshAfter(29);
  expect(getNextState().adConfig.version).toBe(1);
  await refreshAfter(31);
  expect(getNextState().adConfig.version).toBe(2);
  // One request each for the first and the third start, and one for the refresh after 31 minutes.
  expect(requests).toHaveLength(3);
});
