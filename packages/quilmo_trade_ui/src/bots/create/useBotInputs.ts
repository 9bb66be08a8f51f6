import type { BaseTradingProps, CopiedOrder } from './BaseTradingProps';
import { useFormInputs } from './useFormInputs';

/** The pair, key and copied bot that the inputs belong to. */
interface BotOrigin extends Partial<Pick<BaseTradingProps, 'tradeAPI' | 'exchangeOrder'>> {
  pair: string;
}

interface InputRules<Inputs> {
  /** Creates the inputs for a new pair or key. Some of the last ones may be kept. */
  createInputs: (last?: Inputs) => Inputs;
  /** The inputs that are copied from a bot. */
  copyInputs: (order: CopiedOrder, inputs: Inputs) => Partial<Inputs> | undefined;
}

/** The inputs of a bot's form. A new pair or key resets them, and a bot to copy fills them. */
export const useBotInputs = <Inputs extends object>(
  origin: BotOrigin,
  { createInputs, copyInputs }: InputRules<Inputs>,
) =>
  useFormInputs<Inputs, BotOrigin>(origin, ({ pair, tradeAPI, exchangeOrder }, last) => {
    const isSamePairAndKey = last?.origin.pair === pair && last.origin.tradeAPI === tradeAPI;
    const inputs = isSamePairAndKey ? last.inputs : createInputs(last?.inputs);
    return exchangeOrder && exchangeOrder !== last?.origin.exchangeOrder
      ? { ...inputs, ...copyInputs(exchangeOrder, inputs) }
      : inputs;
  });
