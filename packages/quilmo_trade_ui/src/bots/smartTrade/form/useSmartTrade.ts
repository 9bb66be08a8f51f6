import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { SmartTradeProcessor } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import type { SmartTradeInputs } from './smartTradeInputs';

/** Turns the inputs of the form into the parameters of a smart trade, and checks them. */
export const useSmartTrade = ({ balance, symbol }: BaseTradingProps, inputs: SmartTradeInputs) =>
  SmartTradeProcessor.useUserParams(
    inputs.buyPrice,
    inputs.triggerPrice,
    inputs.amount,
    inputs.amountSlider,
    inputs.isTrailing,
    inputs.amountSource,
    inputs.trailing,
    inputs.trailingSlider,
    inputs.trailingSource,
    inputs.stopLoss,
    balance.quoteAvailable,
    symbol,
    ExchangeOrderType.smartTrade,
  );
