type Work = (...args: unknown[]) => void;

interface Timer {
  work: Work;
  at: number;
  /** Milliseconds between two runs; 0 for a timer that runs once. */
  every: number;
  args: unknown[];
}

/**
 * Creates the clock of the simulated phone. Its timers run in order but without waiting, so that
 * seconds of the app pass in a moment. The clock stops while a request is running: no response
 * comes late because the machine is busy.
 */
export function createClock(onError: (error: unknown) => void) {
  const timers = new Map<number, Timer>();
  const awaited = new Set<Promise<unknown>>();
  let now = 0;
  let lastId = 0;

  const start = (work: Work, delay: unknown, every: number, args: unknown[]) => {
    lastId += 1;
    timers.set(lastId, { work, at: now + (Number(delay) || 0), every, args });
    return lastId;
  };
  const stop = (id: number) => timers.delete(id);
  const later = (work: Work, delay?: number, ...args: unknown[]) => start(work, delay, 0, args);

  async function settle() {
    // Lets pending promises continue first, since they may start requests.
    await new Promise(setImmediate);
    while (awaited.size > 0) {
      await Promise.all(awaited);
      await new Promise(setImmediate);
    }
  }

  return {
    later,
    /** Stops the clock until the promise has settled. */
    waitFor(work: Promise<unknown>) {
      const ended = work.catch(onError).finally(() => awaited.delete(ended));
      awaited.add(ended);
    },
    functions: {
      setTimeout: later,
      setInterval: (work: Work, delay: number, ...args: unknown[]) =>
        start(work, delay, Math.max(delay || 0, 1), args),
      requestAnimationFrame: (work: Work) => start(work, 16, 0, [now]),
      clearTimeout: stop,
      clearInterval: stop,
      cancelAnimationFrame: stop,
    },
    async pass(milliseconds: number) {
      const end = now + milliseconds;
      for (;;) {
        await settle();
        let next: [number, Timer] | undefined;
        for (const entry of timers) if (!next || entry[1].at < next[1].at) next = entry;
        if (!next || next[1].at > end) break;
        const [id, timer] = next;
        now = timer.at;
        if (timer.every) timer.at += timer.every;
        else timers.delete(id);
        try {
          timer.work(...timer.args);
        } catch (error) {
          onError(error);
        }
      }
      now = end;
    },
  };
}

export type Clock = ReturnType<typeof createClock>;
