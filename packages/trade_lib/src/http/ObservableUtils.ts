/*
 * Gathers the functions for requests, URLs and responses in one object, so that callers need a
 * single import. Nothing is wrapped: each property is the imported function itself, and its own
 * module decides which tokens it needs and whether it repeats a request. `deleteRequest` gets its
 * short name only here, since `delete` is a reserved word that can name a property but not a
 * variable.
 */
import { deleteRequest, get, getV2, post, postV2 } from './plainRequests';
import { _buildUrlWithParam, buildUrlWithCommonParams } from './queryText';
import { resolveResponse } from './responseEnvelope';
import * as tradingToken from './tradingTokenRequests';
import {
  createDeleteRequestObservable,
  createGetRequestObservable,
  createPatchRequestObservable,
  createPostRequestObservable,
  createPutRequestObservable,
} from './transport';

/** Sends requests to the operator's services. Each function returns a stream of one response. */
export const ObservableUtils = {
  _buildUrlWithParam,
  postWithTradeAuth: tradingToken.postWithTradeAuth,
  postWithTradeAuthV2: tradingToken.postWithTradeAuthV2,
  postWithTradeAuthV3: tradingToken.postWithTradeAuthV3,
  postWithSwapAuthV2: tradingToken.postWithSwapAuthV2,
  getWithTradeAuth: tradingToken.getWithTradeAuth,
  getWithTradeAuthV2: tradingToken.getWithTradeAuthV2,
  getWithTradeAuthV3: tradingToken.getWithTradeAuthV3,
  getWithSwapAuthV2: tradingToken.getWithSwapAuthV2,
  getWithAwsAndSpotAuth: tradingToken.getWithAwsAndSpotAuth,
  postWithAwsAndSpotAuth: tradingToken.postWithAwsAndSpotAuth,
  resolveResponse,
  postV2,
  post,
  getV2,
  get,
  delete: deleteRequest,
  createPostRequestObservable,
  createGetRequestObservable,
  createPutRequestObservable,
  createPatchRequestObservable,
  createDeleteRequestObservable,
  buildUrlWithCommonParams,
};

/**
 * The same object as the named export, so a function replaced on one is replaced on both.
 */
export default ObservableUtils;
