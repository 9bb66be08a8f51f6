/*
 * Follows the registry from the state before the app has installed its services to the state after
 * it, in one test because the registry is a single shared instance.
 */
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { PRODUCT_TYPE } from '../enums/hostEnums';
import { getTradeDependencyInstance } from './DataRetriver';
import { isQuilmoProduct } from './isQuilmoProduct';

it('throws for missing services, and forwards calls once the app has installed its record', () => {
  const registry = getTradeDependencyInstance();
  expect(registry.getProductType()).toBe(PRODUCT_TYPE.KV);
  expect(() => registry.getRunTimeHost()).toThrow('not empty');
  registry.log(4, 'tag', 'nobody listens');
  const early = vi.fn();
  registry.multi.subscribe(early);
  expect(early).not.toHaveBeenCalled();

  installHostServices({
    getPlatform: () => PRODUCT_TYPE.QUILMO_LITE,
    getApiKeyId: (key) => of(key),
  });
  const late = vi.fn();
  registry.multi.subscribe(late);
  // The subscriber from before the installation and the one from after it each get the event
  // exactly once.
  expect([early.mock.calls, late.mock.calls]).toEqual([[['init_done']], [['init_done']]]);

  expect([isQuilmoProduct(), isQuilmoProduct(true)]).toEqual([true, false]);
  const seen = vi.fn();
  registry.getApiKeyCloudId('k').subscribe(seen);
  expect(seen).toHaveBeenCalledWith('k');
  // The record installed above lacks this service, and the error names it.
  expect(() => registry.getIsChina()).toThrow('getIsChina');
});
