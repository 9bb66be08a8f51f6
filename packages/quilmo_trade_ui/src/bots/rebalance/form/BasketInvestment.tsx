/*
 * Shows the investment of a basket as a text field and a slider, with the available balance below.
 * Both inputs report to the basket, and what they display comes back from its `params`, so neither
 * holds a value of its own.
 */
import { type Str, useColours, useStr } from '@kestrelvane/ui_base';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { FigureRow } from '../../create/FigureRow';
import type { Basket } from './useBasket';

interface BasketInvestmentProps {
  basket: Basket;
}

/** The error text for an investment that is too small or too large, otherwise "". */
const investmentError = ({ investState, invest, quote }: Basket['params'], $st: Str): string => {
  const { state, min, max } = investState;
  // An empty field shows no error, whatever the state is. The forms check the state separately for
  // their create button.
  if (!invest || state === 'normal') return '';
  // Any state but 'normal' and 'small' counts as too large. A `min` of 300 reads "300 USDT" in the
  // message.
  return state === 'small'
    ? $st('trade_invest_range_min', { min: `${min} ${quote}` })
    : $st('trade_invest_range_max', { max: `${max} ${quote}` });
};

export const BasketInvestment = ({ basket }: BasketInvestmentProps) => {
  const $st = useStr();
  const { params, setText, setSlider } = basket;
  const { warning } = useColours();
  const error = investmentError(params, $st);
  const title = $st('trade_investment');
  return (
    <>
      <LabelInput2
        label={`${title} (${error || params.quote})`}
        tintColor={error ? warning : undefined}
        value={params.invest}
        onTextChanged={setText}
        precision={2}
      />
      <FractionSlider
        title={title}
        fraction={params.investPercent}
        isInvalid={error !== ''}
        onMoved={setSlider}
      />
      <FigureRow
        title={$st('grid_balance_available')}
        value={`${params.balance} ${params.quote}`}
        isStrong
      />
    </>
  );
};
