/*
 * Turns account operations written as generators into routes. A request without `session_id`
 * starts a generator, and the requirements it yields go to the client. Follow-up requests are
 * checked against them before `advance` lets the generator go on, and its return value becomes the
 * data of the last reply. Waiting operations are shared between requests through
 * `state.operations`, under a random id.
 */
import { randomBytes } from 'node:crypto';
import { answer, type Reply, refusalCode, refuse } from '../core/reply';
import type { Call } from '../core/router';
import type { Services } from '../core/services';
import { anyRecord, filledText, oneOf, optional, type Reader, record } from '../core/shapes';
import type { OpenOperation, Operation, Requirement } from './accountState';

const LIFETIME = 30 * 60_000;
const MAX_WRONG_ANSWERS = 5;
const SESSION_GONE = -2;

/**
 * Refuses a request for an ended session. Clients recognise this by the first words of the message.
 */
function rejectSession(reason: string): never {
  refuse(SESSION_GONE, `session not existed: ${reason}`);
}

function expectAbsent({ body }: Call, ...names: readonly string[]): void {
  const sent = body(anyRecord);
  // A name counts as sent even if its value is null or empty.
  const unwanted = names.find((name) => Object.hasOwn(sent, name));
  if (unwanted) refuse(refusalCode.malformed, `${unwanted} must not be sent here`);
}

const readOpening = record({ version: oneOf('2.0') });
const readSession = record({ session_id: optional(filledText) });

export function createOperations({ router, state }: Services) {
  /** Runs the operation to its next step, or to its end. */
  function advance(id: string, operation: OpenOperation): Reply {
    const { done, value } = operation.steps.next();
    if (done) return answer({ done: true, data: value });
    operation.requirements = value;
    // Requirements without a `kind` are checked but not announced. The data of all requirements is
    // merged into one object, so of two equal field names the later one wins.
    return answer({
      done: false,
      session_id: id,
      require: value.flatMap(({ kind }) => kind ?? []),
      data: Object.assign({}, ...value.map(({ data }) => data)),
    });
  }

  function open(path: string, steps: Operation): Reply {
    const id = randomBytes(12).toString('hex');
    const operation: OpenOperation = {
      path,
      steps,
      requirements: undefined,
      wrongAnswers: 0,
      expireAt: Date.now() + LIFETIME,
      accepted: undefined,
    };
    const reply = advance(id, operation);
    // An operation that ended without yielding has no requirements and needs no session.
    if (operation.requirements) state.operations.set(id, operation);
    return reply;
  }

  function checkRequirements(
    id: string,
    requirements: readonly Requirement[],
    operation: OpenOperation,
    call: Call,
  ) {
    try {
      for (const requirement of requirements) requirement.check(call.body);
    } catch (error) {
      // Every failed check counts, malformed answers included, and the count isn't reset between
      // steps. Failures 1 to 4 pass the error on and leave the step open; the fifth ends the
      // operation.
      operation.wrongAnswers += 1;
      if (operation.wrongAnswers < MAX_WRONG_ANSWERS) throw error;
      state.operations.delete(id);
      rejectSession('too many wrong answers');
    }
  }

  function resume(path: string, id: string, call: Call): Reply {
    const operation = state.operations.get(id) ?? rejectSession('unknown or ended');
    if (operation.path !== path) rejectSession('it belongs to another operation');
    if (operation.expireAt <= Date.now()) rejectSession('it has expired');

    const request = call.rawBody.toString();
    // A client that missed a reply can repeat its request: the same body gets the stored reply
    // once, without running the generator again. This must come before the check for an end, or
    // the last reply couldn't be repeated.
    if (operation.accepted?.request === request) {
      const { reply } = operation.accepted;
      operation.accepted = undefined;
      return reply;
    }
    const { requirements } = operation;
    if (!requirements) rejectSession('it has ended');
    expectAbsent(call, 'version', 'account');
    checkRequirements(id, requirements, operation, call);
    // Cleared before the generator runs: if it throws, it is finished, and the next request must
    // be told so. With the old requirements in place, that request would get `done: true` without
    // data.
    operation.requirements = undefined;
    const reply = advance(id, operation);
    operation.accepted = { request, reply };
    return reply;
  }

  return {
    /**
     * Adds a route for an operation of several steps. The client sends the requests of all steps to
     * the same path.
     */
    multiStep<Fields>(
      path: string,
      reader: Reader<Fields>,
      start: (fields: Fields) => Operation,
    ): void {
      router.post('accountServiceHost', path, { access: 'open' }, (call) => {
        // Refuse requests with an unencrypted password: clients must never send one.
        expectAbsent(call, 'password');
        const { session_id: id } = call.body(readSession);
        if (id !== undefined) return resume(path, id, call);
        call.body(readOpening);
        return open(path, start(call.body(reader)));
      });
    },

    /** Adds a route for an operation without further steps: its first response is its result. */
    singleStep<Fields>(
      path: string,
      reader: Reader<Fields>,
      run: (fields: Fields) => object,
    ): void {
      router.post('accountServiceHost', path, { access: 'open' }, (call) => {
        call.body(readOpening);
        return answer({ done: true, data: run(call.body(reader)) });
      });
    },
  };
}

export type Operations = ReturnType<typeof createOperations>;
