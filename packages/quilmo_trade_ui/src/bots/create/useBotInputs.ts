import type { BaseTradingProps, CopiedOrder } from './BaseTradingProps';
import { useFormInputs } from './useFormInputs';

/**
 * What the inputs were entered for. Another pair or API key empties them, and another bot to copy
 * fills them. Without a pair, they are kept for every pair.
 */
interface BotOrigin extends Partial<Pick<BaseTradingProps, 'tradeAPI' | 'exchangeOrder'>> {
  pair?: string;
}

interface InputRules<Inputs> {
  /** Returns the inputs for another pair or API key. They may include some of the `last` ones. */
  createInputs: (last?: Inputs) => Inputs;
  /** Returns the inputs that change when the user copies a bot into the form. */
  copyInputs: (order: CopiedOrder, inputs: Inputs) => Partial<Inputs> | undefined;
}

/**
 * Holds what the user enters in the form for a bot. Another pair or API key resets the inputs, and
 * a bot that the user copies fills them.
 */
export const useBotInputs = <Inputs extends object>(
  origin: BotOrigin,
  { createInputs, copyInputs }: InputRules<Inputs>,
) =>
  useFormInputs<Inputs, BotOrigin>(origin, ({ pair, tradeAPI, exchangeOrder }, last) => {
    const isSamePairAndKey = last?.origin.pair === pair && last?.origin.tradeAPI === tradeAPI;
    const inputs = last && isSamePairAndKey ? last.inputs : createInputs(last?.inputs);
    return exchangeOrder && exchangeOrder !== last?.origin.exchangeOrder
      ? { ...inputs, ...copyInputs(exchangeOrder, inputs) }
      : inputs;
  });
