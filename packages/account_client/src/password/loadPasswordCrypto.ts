import { unexpectedResponse } from '../failures';

/**
 * Loads the password cryptography on demand, since only operations with passwords need it. Browsers
 * load it over the network, so it can fail like a request.
 */
export const loadPasswordCrypto = () =>
  import('./passwordCrypto').catch(() => {
    throw unexpectedResponse('Network Error');
  });
