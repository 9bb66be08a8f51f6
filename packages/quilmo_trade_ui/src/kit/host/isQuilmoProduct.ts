import { getTradeDependencyInstance, PRODUCT_TYPE } from '@kestrelvane/trade_lib';

/** True in the operator's other apps, which share these screens and have a look of their own. */
export const isQuilmoProduct = (): boolean =>
  getTradeDependencyInstance().getProductType() !== PRODUCT_TYPE.KV;
