/*
 * Renders one side of the trailing-stop form: three inputs, two rows of derived figures and the
 * button that creates the bot. It holds no state of its own: an input reports its change to the
 * parent, which merges it and passes the new inputs back. The volume and the minimum quantity are
 * worked out again in each render, so they follow what the user types.
 */
import {
  decimalText,
  ExchangeOrderSide,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { coloursOf } from '@kestrelvane/ui_base';
import { CreateButton } from '../../../kit/buttons/CreateButton';
import { LabelInput } from '../../../kit/inputs/LabelInput';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FigureRow } from '../../create/FigureRow';
import { minQuantity, type TrailingStopInputs } from './trailingStopRequest';

interface TTPTradingItemProps extends BaseTradingProps {
  side: ExchangeOrderSide;
  inputs: TrailingStopInputs;
  /**
   * Receives only the changed field. The parent must merge it into this side's inputs, or the
   * other fields would be lost.
   */
  onInputsChanged: (changes: Partial<TrailingStopInputs>) => void;
  onCreateOrder: () => void;
}

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * A pressed tag reports its index in this list, so the tags must be built from it in the same
 * order.
 */
const PERCENTS = ['5', '10', '15'];

/** The fields of the trailing-stop form for one side: a sale, or a purchase with a later sale. */
export const TTPTradingItem = ({
  side,
  inputs,
  onInputsChanged,
  onCreateOrder,
  ...form
}: TTPTradingItemProps) => {
  const { themeData, $st, symbol, ticker, balance } = form;
  const { quote, baseDisplay, precision, amount: amountDecimals } = symbol;
  const { price, percent, quantity } = inputs;
  const { rise, fall, edge, surface } = coloursOf(themeData);
  const isBuy = side === ExchangeOrderSide.buy;
  // A purchase is paid in the quote coin and a sale in the base coin, so the balance changes its
  // coin and its number of decimals with the side.
  const available = isBuy
    ? `${formatterDecimalToStr(balance.quoteAvailable, precision)} ${quote}`
    : `${formatterDecimalToStr(balance.baseAvailable, amountDecimals)} ${baseDisplay}`;
  const volume = formatterDecimalToStr(SafeDecimal.mul(price, quantity), precision);
  // Depends on the price and the percentage, because the bot may sell below the entered price. At
  // 100 and 1.1 per cent that is 98.9, where a minimum order of 9.5 needs a quantity of 0.097.
  const minAmount = minQuantity(inputs, symbol);
  const minText = minAmount > 0 ? `, >=${decimalText(minAmount)}` : '';

  const priceTitle = isBuy ? 'trailing_stop_limit_place_holder_buy_price' : 'order_trigger_price';
  const quantityTitle = isBuy
    ? 'trailing_stop_limit_order_buy_quantity'
    : 'trailing_stop_limit_order_sell_quantity';
  // The const assertion keeps the size as the literal 'max', which would otherwise widen to string
  // when the object is spread into the inputs.
  const appearance = {
    theme: themeData,
    size: 'max',
    borderColor: edge,
    backgroundColor: surface,
  } as const;
  // The current-price tag copies the latest price once, and the field doesn't follow the market
  // afterwards. Only a sale offers a tag for the whole balance, because that balance is already a
  // quantity of the base coin, while a purchase has its balance in the quote coin.
  return (
    <>
      <LabelInput
        {...appearance}
        hideFixBar
        label={`${$st(priceTitle)} (${quote})`}
        value={price}
        onTextChanged={(input) => onInputsChanged({ price: input })}
        precision={precision}
        tag={[$st('trade_current_price_button')]}
        onSelectTagIndex={() =>
          onInputsChanged({ price: formatterDecimalToStr(ticker.latest, precision) })
        }
      />
      <LabelInput
        {...appearance}
        hideFixBar
        label={`${$st('trailing_stop_limit_place_holder_trailing_percent')} (%)`}
        value={percent}
        onTextChanged={(input) => onInputsChanged({ percent: input })}
        precision={2}
        tag={PERCENTS.map((figure) => `${figure}%`)}
        onSelectTagIndex={(index) => onInputsChanged({ percent: PERCENTS[index] })}
      />
      <LabelInput
        {...appearance}
        hideFixBar={!isBuy}
        label={`${$st(quantityTitle)} (${baseDisplay}${minText})`}
        value={quantity}
        onTextChanged={(input) => onInputsChanged({ quantity: input })}
        precision={amountDecimals}
        tag={isBuy ? [] : [$st('trade_all')]}
        onSelectTagIndex={() =>
          onInputsChanged({
            quantity: formatterDecimalToStr(balance.baseAvailable, amountDecimals),
          })
        }
      />
      <FigureRow title={`${$st('grid_balance_available')}:`} value={`= ${available}`} />
      <FigureRow title={`${$st('trade_volume')}:`} value={`= ${volume} ${quote}`} isStrong />
      <CreateButton
        text={$st(isBuy ? 'trailing_stop_limit_button_have_no_base' : 'trade_create')}
        bgColor={isBuy ? rise : fall}
        onPress={onCreateOrder}
      />
    </>
  );
};
