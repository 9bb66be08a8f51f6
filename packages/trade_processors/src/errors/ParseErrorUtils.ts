import { parseRemoteCountryCodeToString } from './countryNames';
import { formatterToString } from './formatterToString';
import { parseCreateOrderError } from './parseCreateOrderError';

/** Refusals and failures of the services as texts for the user. */
export const ParseErrorUtils = {
  parseCreateOrderError,
  parseRemoteCountryCodeToString,
  formatterToString,
} as const;
