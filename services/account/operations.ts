import { randomBytes } from 'node:crypto';
import { answer, type Reply, refusalCode, refuse } from '../core/reply';
import type { Call } from '../core/router';
import type { Services } from '../core/services';
import { anyRecord, filledText, oneOf, optional, type Reader, record } from '../core/shapes';

/** What the client has to send before an operation goes on, such as a code. */
export interface Demand {
  /** Absent for what clients send without being asked. */
  readonly kind?: string;
  /** What the client needs to meet it. */
  readonly data?: Readonly<Record<string, unknown>>;
  /** Refuses what doesn't meet it. */
  check(body: Call['body']): void;
}

/**
 * An account operation as a generator: each `yield` is a step in which the client has to meet all of
 * its demands, and what it returns is the result.
 */
export type Operation = Generator<readonly Demand[], object, void>;

export interface OpenOperation {
  readonly path: string;
  readonly steps: Operation;
  /** Absent once the operation has ended. */
  demands: readonly Demand[] | undefined;
  wrongAnswers: number;
  /** Milliseconds since 1970. */
  expireAt: number;
  /** Answered a second time when the client's first attempt has timed out. */
  accepted: { readonly request: string; readonly reply: Reply } | undefined;
}

const LIFETIME = 30 * 60_000;
const MAX_WRONG_ANSWERS = 5;
const SESSION_GONE = -2;

/** Clients recognise it by the first words of the message. */
const gone = (reason: string): never => refuse(SESSION_GONE, `session not existed: ${reason}`);

function expectWithout({ body }: Call, ...names: readonly string[]): void {
  const sent = body(anyRecord);
  const unwanted = names.find((name) => Object.hasOwn(sent, name));
  if (unwanted) refuse(refusalCode.malformed, `${unwanted} must not be sent here`);
}

const readOpening = record({ version: oneOf('2.0') });
const readSession = record({ session_id: optional(filledText) });

export function createOperations({ router, state }: Services) {
  /** Runs to the next step, or to the end. */
  function goOn(id: string, held: OpenOperation): Reply {
    const { done, value } = held.steps.next();
    if (done) return answer({ done: true, data: value });
    held.demands = value;
    return answer({
      done: false,
      session_id: id,
      require: value.flatMap(({ kind }) => kind ?? []),
      data: Object.assign({}, ...value.map(({ data }) => data)),
    });
  }

  function open(path: string, steps: Operation): Reply {
    const id = randomBytes(12).toString('hex');
    const held: OpenOperation = {
      path,
      steps,
      demands: undefined,
      wrongAnswers: 0,
      expireAt: Date.now() + LIFETIME,
      accepted: undefined,
    };
    const reply = goOn(id, held);
    if (held.demands) state.operations.set(id, held);
    return reply;
  }

  function checkAnswer(id: string, demands: readonly Demand[], held: OpenOperation, call: Call) {
    try {
      for (const demand of demands) demand.check(call.body);
    } catch (error) {
      held.wrongAnswers += 1;
      if (held.wrongAnswers < MAX_WRONG_ANSWERS) throw error;
      state.operations.delete(id);
      gone('too many wrong answers');
    }
  }

  function resume(path: string, id: string, call: Call): Reply {
    const held = state.operations.get(id) ?? gone('unknown or ended');
    if (held.path !== path) gone('it belongs to another operation');
    if (held.expireAt <= Date.now()) gone('it has expired');

    const request = call.rawBody.toString();
    if (held.accepted?.request === request) {
      const { reply } = held.accepted;
      held.accepted = undefined;
      return reply;
    }
    const { demands } = held;
    if (!demands) return gone('it has ended');
    expectWithout(call, 'version', 'account');
    checkAnswer(id, demands, held, call);
    held.demands = undefined;
    const reply = goOn(id, held);
    held.accepted = { request, reply };
    return reply;
  }

  return {
    /** An operation that may ask the client for more: all its requests go to the one path. */
    inSteps<Fields>(
      path: string,
      reader: Reader<Fields>,
      start: (fields: Fields) => Operation,
    ): void {
      router.post('accountServiceHost', path, { access: 'open' }, (call) => {
        // Clients must never send a password in the clear.
        expectWithout(call, 'password');
        const { session_id: id } = call.body(readSession);
        if (id !== undefined) return resume(path, id, call);
        call.body(readOpening);
        return open(path, start(call.body(reader)));
      });
    },

    /** An operation whose first answer is its result. */
    atOnce<Fields>(path: string, reader: Reader<Fields>, run: (fields: Fields) => object): void {
      router.post('accountServiceHost', path, { access: 'open' }, (call) => {
        call.body(readOpening);
        return answer({ done: true, data: run(call.body(reader)) });
      });
    },
  };
}

export type Operations = ReturnType<typeof createOperations>;
