/*
 * Bundles the error functions of the neighbouring modules into one object and adds no logic of its
 * own. Each function is passed on by reference, so a changed signature there changes this object
 * too.
 */
import { parseRemoteCountryCodeToString } from './countryNames';
import { formatterToString } from './formatterToString';
import { parseCreateOrderError } from './parseCreateOrderError';
import { queryOrderErrorMessage } from './queryOrderErrorMessage';
import {
  getTransferErrorMessage,
  queryFMOperationError,
  queryFsaOperationError,
} from './transferErrors';
import { translateGridErrMsgInfo } from './translateGridErrMsgInfo';

export const ParseErrorUtils = {
  parseCreateOrderError,
  parseRemoteCountryCodeToString,
  formatterToString,
  queryOrderErrorMessage,
  translateGridErrMsgInfo,
  getTransferErrorMessage,
  queryFsaOperationError,
  queryFMOperationError,
} as const;
