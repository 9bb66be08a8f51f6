// Two functions are called `isQuilmo`: this one checks the edition of the app. It hides the one in
// `tradeLibIndex`, which checks an exchange.
export { isQuilmo } from './registry/isQuilmo';
export * from './tradeCommonIndex';
export * from './tradeLibIndex';
