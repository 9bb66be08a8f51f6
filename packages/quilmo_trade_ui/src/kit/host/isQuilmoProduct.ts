import { getTradeDependencyInstance, PRODUCT_TYPE } from '@kestrelvane/trade_lib';

/** True in the operator's other apps, which share these screens but have their own colours. */
export const isQuilmoProduct = (): boolean =>
  getTradeDependencyInstance().getProductType() !== PRODUCT_TYPE.KV;
