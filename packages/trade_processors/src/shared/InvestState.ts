/** Which of two coupled controls the user touched last. */
export type EditSource = 'text' | 'slider';

/** How an investment compares to its bounds; `min` and `max` are "" while unknown. */
export interface InvestState {
  state: 'normal' | 'small' | 'large';
  min: string;
  max: string;
}
