import { getTradeDependencyInstance, ObservableUtils } from '@kestrelvane/trade_lib';
import type {
  AccountStep,
  FinishedStep,
  SessionHandler,
  StepAnswer,
  StepData,
} from '../AccountStep';
import { accountError, FailureCode, unexpectedResponse } from '../failures';
import { loadPasswordCrypto } from '../password/loadPasswordCrypto';
import type { SrpContext } from '../password/passwordCrypto';
import { type FetchOptions, handleFetch, type ServiceAnswer } from './handleFetch';

const PROTOCOL_VERSION = '2.0';

/** The service's error codes for wrong or expired codes from e-mail, SMS or authenticator. */
const REFUSED_CODES = [-4209, -4210, -5203];

interface OperationState {
  /** The data that the service has sent with all steps so far. */
  readonly stepData: StepData;
  readonly isSignIn: boolean;
  sessionId?: string;
  /** The step to answer again after a wrong code; only a sign-in has one. */
  signInStep?: AccountStep;
}

/**
 * How many steps in a row may require nothing. Prevents an endless loop when the service keeps
 * sending such steps.
 */
const MAX_IDLE_STEPS = 3;

const mayTryAgain = ({ code, message }: ServiceAnswer<unknown>) =>
  REFUSED_CODES.includes(code) && !message?.startsWith('session not existed');

function handleResult<Result>(
  answer: ServiceAnswer<Result>,
  state: OperationState,
): AccountStep | FinishedStep<Result> {
  if (answer.code !== 0) {
    if (state.signInStep && mayTryAgain(answer)) {
      return { ...state.signInStep, verify_failed: answer };
    }
    throw answer;
  }
  const step = answer.data;
  if (!step) throw unexpectedResponse(JSON.stringify(answer));
  if (step.session_id) {
    state.sessionId ??= step.session_id;
    if (step.session_id !== state.sessionId) throw new Error('seesion_id not matched');
  }
  if (!step.done && state.isSignIn) state.signInStep = step;
  return step;
}

const languageOf = (fields: object | null | undefined): StepData =>
  fields && 'lang' in fields && typeof fields.lang === 'string' ? { lang: fields.lang } : {};

/** Lets the session handler answer a step, and returns the fields of the next request. */
async function onActionFlow(
  step: AccountStep,
  state: OperationState,
  srpContext: SrpContext,
  sessionHandler: SessionHandler | null,
): Promise<StepAnswer> {
  const { require: required = [], data } = step;
  if (!sessionHandler) {
    throw accountError(FailureCode.transport, `unexpected step: ${required.join(', ')}`);
  }
  // Loads the cryptography before the user is asked for anything. If it loaded after the user's
  // answer, they could leave the screen meanwhile, and the request would still be sent.
  const { resultHandlerWrapper } = await loadPasswordCrypto();
  Object.assign(state.stepData, data);
  const { lang } = state.stepData;
  const stepWithLanguage = lang && data ? { ...step, data: { ...data, lang } } : step;
  const answer = await new Promise<StepAnswer>((resolve, reject) =>
    sessionHandler(stepWithLanguage, resolve, reject),
  );
  return resultHandlerWrapper(answer, required, state.stepData, srpContext);
}

/**
 * Runs an operation of the account service: sends requests to one path until the service reports
 * that it is done. When the service needs more data in between, `sessionHandler` provides it.
 * Operations that never need more pass null. `options` is for the first request.
 */
export async function apiRequest<Result>(
  host: string,
  path: string,
  fields: object | null | undefined,
  srpContext: SrpContext,
  sessionHandler: SessionHandler | null,
  options?: FetchOptions,
): Promise<Result> {
  const url = ObservableUtils.buildUrlWithCommonParams(
    `${host}/${path}`,
    getTradeDependencyInstance().getRunTimeHost().commonParam,
  );
  const state: OperationState = {
    stepData: languageOf(fields),
    isSignIn: path.endsWith('login_v2'),
  };

  let body: object = { ...fields, version: PROTOCOL_VERSION };
  let idleSteps = 0;
  while (true) {
    const { sessionId } = state;
    // Within a session, the service recognises a repeated request.
    const answer = sessionId
      ? handleFetch<Result>(url, { ...body, session_id: sessionId }, { mayBeSentTwice: true })
      : handleFetch<Result>(url, body, options);
    const step = handleResult(await answer, state);
    if (step.done) return step.data;
    idleSteps = step.require?.length ? 0 : idleSteps + 1;
    if (idleSteps > MAX_IDLE_STEPS) throw unexpectedResponse('steps that ask nothing');
    body = await onActionFlow(step, state, srpContext, sessionHandler);
  }
}
