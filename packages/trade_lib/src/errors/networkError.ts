import { ErrorGenerate, type TradeError } from './ErrorGenerate';

/**
 * The error when something that a request needs can't be loaded, so that the request isn't sent. It
 * doesn't count as a lost answer: nothing can have happened.
 */
export const networkError = (): TradeError =>
  ErrorGenerate.generateError('ERR_NETWORK', 'Network request failed');
