/** Failures as text, for the `error` placeholder of messages. */
export const ErrorUtils = {
  transErrorToString(error: unknown): string {
    if (!error) return 'no error message';
    if (error instanceof Error) return error.message;
    if (typeof error === 'object') return JSON.stringify(error);
    return String(error);
  },
} as const;
