import type { EditSource } from '@kestrelvane/trade_processors';
import { useFormInputs } from '../../create/useFormInputs';

export interface ArbitrageInputs {
  text: string;
  /** The share of the balance that the slider stands for. */
  progress: number;
  /** Which of the two was moved last. */
  source: EditSource;
  /** The price gap to open at, in per cent. */
  gap: string;
}

export const noInputs: ArbitrageInputs = { text: '', progress: 0, source: 'text', gap: '-0.1' };

/** What is typed belongs to the two coins of the bot. */
export const useArbitrageInputs = (base: string | undefined, quote: string | undefined) =>
  useFormInputs({ base, quote }, () => noInputs);
