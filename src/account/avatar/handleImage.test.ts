/*
 * Checks which quality and width `handleImage` uses at each attempt. A mock takes the place of the
 * native resizer and reports file sizes chosen by the case, so no real picture is needed. The
 * files are named after the number of the call, which shows that the attempts form a chain.
 */
import { NativeModules } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { handleImage } from './handleImage';

const resize = vi.spyOn(NativeModules.ImageResizer, 'resize');

afterEach(() => resize.mockReset());

/**
 * Shrinks a picture and lists each attempt as "quality@width". `sizes` are the bytes of the
 * results; the last size repeats.
 */
async function attempts(sizes: number[], maxOutSize?: number) {
  resize.mockImplementation(async (_, width, height) => {
    // The current call is already in `mock.calls`, so the first attempt reads index 0.
    const size = sizes[Math.min(resize.mock.calls.length, sizes.length) - 1] ?? 0;
    const name = `${resize.mock.calls.length}.jpg`;
    return { uri: name, path: name, size, width, height };
  });
  const image = await firstValueFrom(
    handleImage({ uri: '0.jpg', maxOutWidth: 360, maxOutHeight: 360, maxOutSize, quality: 90 }),
  );
  expect(image.uri).toBe(`${resize.mock.calls.length}.jpg`);
  // Each attempt shrinks the result of the previous one.
  expect(resize.mock.calls.map(([uri]) => uri)).toEqual(
    resize.mock.calls.map((_, index) => `${index}.jpg`),
  );
  return resize.mock.calls.map(([, width, , , quality]) => `${quality}@${Math.round(width)}`);
}

// The limit itself is too large: 50,000 bytes lead to a second attempt, 49,999 don't. Up to twice
// the limit, the quality falls by 10 and the width to 324 (360 × 0.9); one byte more makes it 20
// and 288 (360 × 0.8).
it.each([
  [[49_999], 50_000, ['90@360']],
  [[50_000, 1], 50_000, ['90@360', '80@324']],
  [[100_000, 1], 50_000, ['90@360', '80@324']],
  [[100_001, 1], 50_000, ['90@360', '70@288']],
  [[9_000_000], undefined, ['90@360']],
])(
  'results of %j bytes, with a limit of %s, take the attempts %j',
  async (sizes, maxBytes, expected) => {
    expect(await attempts(sizes, maxBytes)).toEqual(expected);
  },
);

it('accepts the eleventh result at any size, and never sets a quality below 0', async () => {
  const results = await attempts([9_000_000], 50_000);
  // The first attempt and ten more: the eleventh is the first whose number exceeds `MAX_ATTEMPTS`.
  expect(results).toHaveLength(11);
  expect(results.map((result) => Number.parseInt(result, 10))).toEqual([
    90, 70, 50, 30, 10, 0, 0, 0, 0, 0, 0,
  ]);
});
