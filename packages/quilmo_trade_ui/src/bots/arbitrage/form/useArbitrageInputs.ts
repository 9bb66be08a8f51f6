import type { EditSource } from '@kestrelvane/trade_processors';
import { useFormInputs } from '../../create/useFormInputs';

export interface ArbitrageInputs {
  text: string;
  /** The slider's position: the fraction of the balance to invest. */
  progress: number;
  source: EditSource;
  /** The price gap limit for opening the position, in per cent. */
  gap: string;
}

export const initialInputs: ArbitrageInputs = {
  text: '',
  progress: 0,
  source: 'text',
  gap: '-0.1',
};

/** The inputs of an arbitrage form. They are reset when the user chooses another coin. */
export const useArbitrageInputs = (base: string | undefined, quote: string | undefined) =>
  useFormInputs({ base, quote }, () => initialInputs);
