/**
 * The time limit for each step of a browser test. It is short with DEBUG, when somebody runs a
 * single test and waits for the reason of its failure.
 */
export const STEP_TIMEOUT_MS = process.env.DEBUG ? 10_000 : 90_000;
