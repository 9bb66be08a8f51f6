const MAX_PARAMETER = 999;

export const IndicatorUtils = {
  /** Whether the whole number that a text begins with can be a parameter. */
  checkMaxValue(text: string): boolean {
    const value = Number.parseInt(text, 10);
    return value > 0 && value <= MAX_PARAMETER;
  },
} as const;
