/*
 * Checks the size limit of the picture upload at its boundary, with a spy on the HTTP helper.
 */
import { ObservableUtils } from '@kestrelvane/trade_lib';
import { firstValueFrom } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { MAX_SIZE_LIMIT, upLoadImage } from './upLoadImage';

test('reports the position of the first picture that is too large, and sends nothing', async () => {
  const post = vi.spyOn(ObservableUtils, 'post');
  // One byte below the limit passes, while exactly the limit is already too large, so the second
  // picture is reported and data is 2.
  const images = [MAX_SIZE_LIMIT - 1, MAX_SIZE_LIMIT, MAX_SIZE_LIMIT + 1].map((fileSize) => ({
    uri: 'file:///screen.png',
    type: 'image/png',
    fileName: 'screen.png',
    fileSize,
  }));
  const failure = { code: -1000, message: 'out of size', data: 2 };
  await expect(firstValueFrom(upLoadImage({ images }))).rejects.toEqual(failure);
  expect(post).not.toHaveBeenCalled();
});
