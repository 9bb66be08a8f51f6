/**
 * Which control the user has changed last: the text field, or the slider for the same value. It
 * decides the value of both.
 */
export type EditSource = 'text' | 'slider';

/**
 * Whether an investment is within its bounds, too small or too large. `min` and `max` are "" while
 * unknown.
 */
export interface InvestState {
  state: 'normal' | 'small' | 'large';
  min: string;
  max: string;
}
