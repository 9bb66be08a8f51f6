// Both of the indexes below export an `isQuilmo`. Other packages get the one that checks the edition
// of the app, not the one that checks an exchange.
export { isQuilmoProduct as isQuilmo } from './registry/isQuilmoProduct';
export * from './tradeCommonIndex';
export * from './tradeLibIndex';
