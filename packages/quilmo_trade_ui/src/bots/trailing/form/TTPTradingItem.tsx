import { ExchangeOrderSide, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { coloursOf } from '@kestrelvane/ui_base';
import { CreateButton } from '../../../kit/buttons/CreateButton';
import { LabelInput } from '../../../kit/inputs/LabelInput';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FigureRow } from '../../create/FigureRow';
import { minQuantity, type TrailingStopInputs } from './trailingStopRequest';

interface TTPTradingItemProps extends BaseTradingProps {
  side: ExchangeOrderSide;
  inputs: TrailingStopInputs;
  onInputsChanged: (changes: Partial<TrailingStopInputs>) => void;
  onCreateOrder: () => void;
}

const { formatterDecimalToStr } = NumberCommonUtils;

const PERCENTS = ['5', '10', '15'];

/** The prices and the quantity of one variant. */
export const TTPTradingItem = ({
  side,
  inputs,
  onInputsChanged,
  onCreateOrder,
  ...form
}: TTPTradingItemProps) => {
  const { themeData, $st, symbol, ticker, balance } = form;
  const { quote, baseDisplay, precision, amount } = symbol;
  const { price, percent, quantity } = inputs;
  const { rise, fall, edge, surface } = coloursOf(themeData);
  const isBuy = side === ExchangeOrderSide.buy;
  const available = isBuy
    ? `${formatterDecimalToStr(balance.quoteAvailable, precision)} ${quote}`
    : `${formatterDecimalToStr(balance.baseAvailable, amount)} ${baseDisplay}`;
  const volume = formatterDecimalToStr(SafeDecimal.mul(price, quantity), precision);
  const least = minQuantity(inputs, symbol);
  const bound = least > 0 ? `, >=${new SafeDecimal(least).toFixed()}` : '';

  const priceTitle = isBuy ? 'trailing_stop_limit_place_holder_buy_price' : 'order_trigger_price';
  const quantityTitle = isBuy
    ? 'trailing_stop_limit_order_buy_quantity'
    : 'trailing_stop_limit_order_sell_quantity';
  const look = {
    theme: themeData,
    size: 'max',
    borderColor: edge,
    backgroundColor: surface,
  } as const;
  return (
    <>
      <LabelInput
        {...look}
        hideFixBar
        label={`${$st(priceTitle)} (${quote})`}
        value={price}
        onTextChanged={(typed) => onInputsChanged({ price: typed })}
        precision={precision}
        tag={[$st('trade_current_price_button')]}
        onSelectTagIndex={() =>
          onInputsChanged({ price: formatterDecimalToStr(ticker.latest, precision) })
        }
      />
      <LabelInput
        {...look}
        hideFixBar
        label={`${$st('trailing_stop_limit_place_holder_trailing_percent')} (%)`}
        value={percent}
        onTextChanged={(typed) => onInputsChanged({ percent: typed })}
        precision={2}
        tag={PERCENTS.map((figure) => `${figure}%`)}
        onSelectTagIndex={(index) => onInputsChanged({ percent: PERCENTS[index] })}
      />
      <LabelInput
        {...look}
        hideFixBar={!isBuy}
        label={`${$st(quantityTitle)} (${baseDisplay}${bound})`}
        value={quantity}
        onTextChanged={(typed) => onInputsChanged({ quantity: typed })}
        precision={amount}
        tag={isBuy ? [] : [$st('trade_all')]}
        onSelectTagIndex={() =>
          onInputsChanged({ quantity: formatterDecimalToStr(balance.baseAvailable, amount) })
        }
      />
      <FigureRow
        theme={themeData}
        title={`${$st('grid_balance_available')}:`}
        value={`= ${available}`}
      />
      <FigureRow
        theme={themeData}
        title={`${$st('trade_volume')}:`}
        value={`= ${volume} ${quote}`}
        isStrong
      />
      <CreateButton
        text={$st(isBuy ? 'trailing_stop_limit_button_have_no_base' : 'trade_create')}
        bgColor={isBuy ? rise : fall}
        onPress={onCreateOrder}
      />
    </>
  );
};
