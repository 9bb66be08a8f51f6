export * from './tradeCommonIndex';
export * from './tradeLibIndex';
