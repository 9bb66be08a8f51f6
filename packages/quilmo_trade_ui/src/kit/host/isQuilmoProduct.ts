/**
 * Whether the host is one of the operator's other apps, which share these screens but look and
 * work a little differently.
 */
export { isQuilmo as isQuilmoProduct } from '@kestrelvane/trade_lib';
