const MAX_PARAMETER = 999;

export const IndicatorUtils = {
  /**
   * Whether the text begins with a whole number from 1 to 999, as a parameter of an indicator must.
   */
  checkMaxValue(text: string): boolean {
    const value = Number.parseInt(text, 10);
    return value > 0 && value <= MAX_PARAMETER;
  },
} as const;
