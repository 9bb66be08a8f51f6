// This `isQuilmo` checks the product. It hides the one of `tradeLibIndex`, which checks an
// exchange.
export { isQuilmo } from './registry/isQuilmo';
export * from './tradeCommonIndex';
export * from './tradeLibIndex';
