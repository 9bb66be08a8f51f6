import { getTradeDependencyInstance, PRODUCT_TYPE } from '@kestrelvane/trade_lib';

/**
 * Whether the host is one of the operator's other apps, which share these screens but have their
 * own colours.
 */
export const isQuilmoProduct = (): boolean =>
  getTradeDependencyInstance().getProductType() !== PRODUCT_TYPE.KV;
