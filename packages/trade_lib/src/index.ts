// Two checks have this name: the one of the product, and one that takes an exchange.
export { isQuilmo } from './registry/isQuilmo';
export * from './tradeCommonIndex';
export * from './tradeLibIndex';
