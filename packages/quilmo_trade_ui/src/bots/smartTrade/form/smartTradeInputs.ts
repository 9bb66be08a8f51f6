import type { EditSource } from '@kestrelvane/trade_processors';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRestoreChoice } from '../../../kit/host/useRestoreChoice';
import { asInput, asPercentInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';

const { SMART_TRADE_TRAILING_SWITCH } = LocalStorageKeys;

export interface SmartTradeInputs {
  buyPrice: string;
  amount: string;
  /** The part of the balance that the purchase costs, from 0 to 1. */
  amountSlider: number;
  /** Which of the two was touched last: it decides the amount. */
  amountSource: EditSource;
  /** The sale doesn't stop at the trigger price, but follows the price upwards from there. */
  isTrailing: boolean;
  triggerPrice: string;
  /** How far the price may fall from its highest, in whole per cent. */
  trailing: string;
  /** The same as a fraction. */
  trailingSlider: number;
  trailingSource: EditSource;
  stopLoss: string;
}

export const NO_FIGURES = {
  buyPrice: '',
  amount: '',
  amountSource: 'text',
  triggerPrice: '',
  trailing: '',
  trailingSlider: 0,
  trailingSource: 'text',
  stopLoss: '',
} as const satisfies Partial<SmartTradeInputs>;

const copiedInputs = ({
  exchangeSmartTradeOrder: copied,
}: CopiedOrder): Partial<SmartTradeInputs> | undefined =>
  copied && {
    buyPrice: asInput(copied.buy),
    triggerPrice: asInput(copied.trigger),
    trailing: asPercentInput(copied.trailingPercentage),
    trailingSource: 'text',
    isTrailing: copied.trailingPercentage !== 0,
    // Unlike an empty field, a 0 says that the bot has none.
    stopLoss: asInput(copied.lossStop) || '0',
  };

/** The inputs of a purchase at a price: emptied for another pair, and filled by a bot to copy. */
export const useSmartTradeInputs = ({ symbol, exchangeOrder }: BaseTradingProps) => {
  const [inputs, change] = useBotInputs<SmartTradeInputs>(
    { pair: symbol.symbol, exchangeOrder },
    {
      createInputs: (last) => ({
        ...NO_FIGURES,
        amountSlider: last?.amountSlider ?? 0,
        isTrailing: last?.isTrailing ?? true,
      }),
      copyInputs: copiedInputs,
    },
  );

  useRestoreChoice(
    SMART_TRADE_TRAILING_SWITCH,
    (text = 'true') => change({ isTrailing: text === 'true' }),
    !exchangeOrder,
  );

  return {
    inputs,
    change,
    /** Remembered for the next bot. */
    setTrailing: (isTrailing: boolean) => {
      LocalStorageTool.set(SMART_TRADE_TRAILING_SWITCH, String(isTrailing));
      change({ isTrailing });
    },
  };
};
