export type Log = (line: string) => void;

/** Secrets never reach it: callers log paths without their query, and no header or body. */
export const createLog = (quiet: boolean): Log =>
  quiet ? () => undefined : (line) => console.log(`[services] ${line}`);
