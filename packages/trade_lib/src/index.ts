export { isQuilmo as isQuilmoExchange } from './exchanges/capabilityQueries';
// Two checks have the same name. Here it is the one of the product; the other one takes an exchange.
export { isQuilmo } from './registry/isQuilmo';
export * from './tradeCommonIndex';
export * from './tradeLibIndex';
