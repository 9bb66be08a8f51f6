import { unexpectedResponse } from '../failures';

/**
 * Only signing in takes the arithmetic of passwords, so it is no part of the first script. In a
 * browser it comes over the network, and can fail to come as an answer can.
 */
export const loadPasswordCrypto = () =>
  import('./passwordCrypto').catch(() => {
    throw unexpectedResponse('Network Error');
  });
