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
  /** The slider's position: the fraction of the balance that the purchase costs. */
  amountSlider: number;
  amountSource: EditSource;
  /**
   * Whether the sale trails the price: the bot then doesn't sell at the trigger price, but follows
   * a rising price from there on.
   */
  isTrailing: boolean;
  triggerPrice: string;
  /** How far the price may fall from its highest, in whole per cent. */
  trailing: string;
  /** The distance that the slider stands for, as a fraction; `trailing` is in per cent. */
  trailingSlider: number;
  trailingSource: EditSource;
  stopLoss: string;
}

export const EMPTY_INPUTS = {
  buyPrice: '',
  amount: '',
  amountSlider: 0,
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
    // "0" means that the bot has no stop loss. An empty field would count as missing.
    stopLoss: asInput(copied.lossStop) || '0',
  };

/**
 * The inputs of a smart trade that buys at a given price. A new pair resets them, and a bot to copy
 * fills them.
 */
export const useSmartTradeInputs = ({ symbol, exchangeOrder }: BaseTradingProps) => {
  const [inputs, change] = useBotInputs<SmartTradeInputs>(
    { pair: symbol.symbol, exchangeOrder },
    {
      createInputs: (last) => ({ ...EMPTY_INPUTS, isTrailing: last?.isTrailing ?? true }),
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
    /** Turns the trailing sale on or off, and saves the choice for the next bot. */
    setTrailing: (isTrailing: boolean) => {
      LocalStorageTool.set(SMART_TRADE_TRAILING_SWITCH, String(isTrailing));
      change({ isTrailing });
    },
  };
};
