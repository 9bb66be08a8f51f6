export type Log = (line: string) => void;

/** Creates the log. Never log secrets: log paths without their query, and no headers or bodies. */
export const createLog = (quiet: boolean): Log =>
  quiet ? () => undefined : (line) => console.log(`[services] ${line}`);
