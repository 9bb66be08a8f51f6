import { PRODUCT_TYPE } from '../enums/hostEnums';
import { getTradeDependencyInstance } from './DataRetriver';

/** Whether this is one of the operator's own editions; with `mainOnly`, the larger of the two. */
export function isQuilmoProduct(mainOnly = false): boolean {
  const product = getTradeDependencyInstance().getProductType();
  return product === PRODUCT_TYPE.QUILMO || (!mainOnly && product === PRODUCT_TYPE.QUILMO_LITE);
}
