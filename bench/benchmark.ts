/**
 * A benchmark that compares the time of our function with that of a reference. `run` calls them in
 * turns.
 */
export interface TimedBenchmark {
  name: string;
  ours(): void;
  reference(): void;
}

/** A benchmark that measures itself once. Its `reference` is a goal or another measured value. */
export interface ReadBenchmark {
  name: string;
  unit: string;
  read(): Promise<{ ours: number; reference: number }>;
}

type Benchmark = TimedBenchmark | ReadBenchmark;

/**
 * Returns a function that calls `measure` only the first time, and then always returns that result:
 * several benchmarks can read their figures from one measurement.
 */
export const once = <Result>(measure: () => Result): (() => Result) => {
  let result: Result | undefined;
  return () => {
    result ??= measure();
    return result;
  };
};

const TURNS = 40;

const timed = (work: () => void): number => {
  const began = performance.now();
  work();
  return performance.now() - began;
};

export const median = (times: number[]): number =>
  times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? Number.NaN;

/**
 * Returns the median time of a function. Ignores the first calls, which only warm up the JavaScript
 * engine.
 */
export const medianTime = (work: () => void): number =>
  median(Array.from({ length: TURNS }, () => timed(work)).slice(TURNS / 4));

/** Runs a benchmark. Our code and the reference take turns, so that a busy machine slows both. */
export async function run(benchmark: Benchmark) {
  if ('read' in benchmark) return { unit: benchmark.unit, ...(await benchmark.read()) };
  const ours: number[] = [];
  const reference: number[] = [];
  for (let turn = -5; turn < TURNS; turn += 1) {
    const a = timed(benchmark.ours);
    const b = timed(benchmark.reference);
    // Ignore the first turns, which only warm up the JavaScript engine.
    if (turn >= 0) {
      ours.push(a);
      reference.push(b);
    }
  }
  return { unit: 'ms', ours: median(ours), reference: median(reference) };
}
