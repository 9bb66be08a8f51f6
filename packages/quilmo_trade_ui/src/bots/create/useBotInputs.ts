import type { BaseTradingProps, CopiedOrder } from './BaseTradingProps';
import { useFormInputs } from './useFormInputs';

/** What the inputs are typed for. */
interface BotOrigin extends Partial<Pick<BaseTradingProps, 'tradeAPI' | 'exchangeOrder'>> {
  pair: string;
}

interface InputRules<Inputs> {
  /** The inputs for another pair or key; some of the last choices may stay. */
  begin: (last?: Inputs) => Inputs;
  /** What a bot to copy brings. */
  copy: (order: CopiedOrder, inputs: Inputs) => Partial<Inputs> | undefined;
}

/** The inputs of a bot's form: emptied for another pair or key, and filled by a bot to copy. */
export const useBotInputs = <Inputs extends object>(
  origin: BotOrigin,
  { begin, copy }: InputRules<Inputs>,
) =>
  useFormInputs<Inputs, BotOrigin>(origin, ({ pair, tradeAPI, exchangeOrder }, last) => {
    const isKept = last?.origin.pair === pair && last.origin.tradeAPI === tradeAPI;
    const inputs = isKept ? last.inputs : begin(last?.inputs);
    return exchangeOrder && exchangeOrder !== last?.origin.exchangeOrder
      ? { ...inputs, ...copy(exchangeOrder, inputs) }
      : inputs;
  });
