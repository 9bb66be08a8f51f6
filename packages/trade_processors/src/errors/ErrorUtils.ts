interface Refusal {
  message?: unknown;
  code?: unknown;
}

/** Failures as text, for the `error` placeholder of messages. */
export const ErrorUtils = {
  transErrorToString(error: unknown): string {
    if (!error) return 'no error message';
    if (typeof error === 'object') {
      const { message, code }: Refusal = error;
      if (message) return String(message);
      return code === undefined ? JSON.stringify(error) : `code ${code}`;
    }
    return String(error);
  },
} as const;
