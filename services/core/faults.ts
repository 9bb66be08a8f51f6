import { setTimeout as pause } from 'node:timers/promises';
import { file, Refusal, type Reply } from './reply';
import { anyRecord, filledText, number, oneOf, optional, type Reader, record } from './shapes';

/** The kinds of faults. With "lost", the service does its work, but its response never arrives. */
const kinds = ['delay', 'error', 'cut', 'lost', 'malformed', 'refuse'] as const;

/**
 * A fault that a test has set for all calls whose path matches. It occurs `times` times, or until
 * the next reset.
 */
interface Fault {
  readonly path: string;
  /** Limits the fault to calls with this text in their body, for example the price of one order. */
  readonly body: string | undefined;
  readonly kind: (typeof kinds)[number];
  readonly times: number | undefined;
  /** The milliseconds of a delay, or the code of a refusal. */
  readonly value: number | undefined;
  readonly message: string | undefined;
  /** The field `data` in the response of a refusal. */
  readonly data: Readonly<Record<string, unknown>> | undefined;
}

export const readFault: Reader<Fault> = record({
  path: filledText,
  body: optional(filledText),
  kind: oneOf(...kinds),
  times: optional(number),
  value: optional(number),
  message: optional(filledText),
  data: optional(anyRecord),
});

export function createFaults() {
  let faults: { fault: Fault; left: number }[] = [];
  return {
    add(fault: Fault): void {
      // Create the pattern once to check it: an invalid one must fail here, not at the next call.
      new RegExp(fault.path);
      faults.push({ fault, left: fault.times ?? Number.POSITIVE_INFINITY });
    },
    clear(): void {
      faults = [];
    },
    /**
     * Returns the faults that a test has set for this call. Each of them then counts as used once
     * more.
     */
    take(path: string, body = ''): Fault[] {
      const hits = faults.filter(
        ({ fault, left }) =>
          left > 0 && new RegExp(fault.path).test(path) && body.includes(fault.body ?? ''),
      );
      for (const hit of hits) hit.left -= 1;
      return hits.map(({ fault }) => fault);
    },
  };
}

export type Faults = ReturnType<typeof createFaults>;

/**
 * Runs a call with the faults that a test has set for it. Returns "cut" when the connection must be
 * dropped without a response.
 */
export async function withFaults(
  hits: readonly Fault[],
  run: () => Promise<Reply>,
): Promise<Reply | 'cut'> {
  for (const { kind, value, message, data } of hits) {
    if (kind === 'delay') await pause(value);
    if (kind === 'error') return { ...file('text/plain', 'Internal Server Error'), status: 500 };
    if (kind === 'cut') return 'cut';
    if (kind === 'malformed') return file('application/json', '{"code":0,"data":[');
    if (kind === 'refuse') throw new Refusal(value ?? -1, message ?? 'refused by a test', data);
  }
  const reply = await run();
  // Send the headers of a lost response, and drop the connection after them. If it dropped before
  // the first byte, browsers would send the request again by themselves, even a POST.
  return hits.some(({ kind }) => kind === 'lost') ? { ...reply, dropsConnection: true } : reply;
}
