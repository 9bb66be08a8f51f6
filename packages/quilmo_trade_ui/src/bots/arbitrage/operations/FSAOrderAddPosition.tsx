import { NumberCommonUtils, SafeDecimal, TransferType } from '@kestrelvane/trade_lib';
import {
  FSArbitragingProcessor,
  useFundingRateCountDown,
  useFutureFundingRate,
} from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import { toastBottom } from '../../../kit/feedback/toast';
import { useIsAppVisible } from '../../../kit/hooks/useIsAppVisible';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { FigureRow } from '../../create/FigureRow';
import { calcSpeedGapValue } from '../gapLimit';
import { useBotGap } from '../useBotGap';
import type { FSAGapLimitInputHandle } from './FSAGapLimitInput';
import { GapSection } from './GapSection';
import { OperationSheet } from './OperationSheet';
import type { PositionSheetProps } from './PositionSheetProps';
import { tradableAmount } from './positionFigures';
import { refusesLimit } from './refusesLimit';
import { useArbitrageTransfer } from './useArbitrageTransfer';

interface FSAOrderAddPositionProps extends PositionSheetProps {
  /** What can be added, in the quote coin. */
  balance: number | string;
}

const MONEY_DECIMALS = 8;
const MIN_ADDITION = 20;

/** The least that the markets take of an addition; nothing before all of them are known. */
const minAddition = ({
  order,
  spotSymbol,
  swapSymbol,
  spotTicker,
  swapTicker,
}: FSAOrderAddPositionProps): string | undefined =>
  spotTicker && swapTicker
    ? FSArbitragingProcessor.queryMinInvest(
        spotSymbol,
        swapSymbol,
        String(spotTicker.latest),
        String(swapTicker.latest),
        order.exchangeFSAOrder?.leverage ?? 0,
        MIN_ADDITION,
      ) || undefined
    : undefined;

/** The sheet that puts more money into a running bot. */
export const FSAOrderAddPosition = (props: FSAOrderAddPositionProps) => {
  const { navigation, onClose, order, balance, futureApi, fetchOrderBooks, fsaRiskStatus } = props;
  const $st = useStr();
  const theme = useTheme();
  const field = useRef<FSAGapLimitInputHandle>(null);
  const [amount, setAmount] = useState('');
  const { gap, firstGap } = useBotGap(order, fetchOrderBooks, true);
  const suggested = firstGap && calcSpeedGapValue(firstGap, true).speedGapValue;
  const move = useArbitrageTransfer(props);
  const { quote, exchangeFSAOrder: bot } = order;
  const funding = useFutureFundingRate(bot?.swapBase, bot?.swapQuote, futureApi, useIsAppVisible());
  const countDown = useFundingRateCountDown(funding?.time);

  const available = NumberCommonUtils.formatterDecimalToStr(balance, MONEY_DECIMALS);
  const least = minAddition(props);
  const need = `${$st('fsa_order_add_position_total_need')} ${$st(
    'fsa_order_add_position_range_min',
    { min: `${least ?? UNKNOWN_FIGURE}${quote}` },
  )}`;
  const objection = (): string | undefined => {
    if (!amount) return undefined;
    const typed = new SafeDecimal(amount);
    if (typed.greaterThan(balance)) {
      return $st('fsa_order_add_position_max', { max: available, quote });
    }
    return least && typed.lessThan(least) ? need : undefined;
  };
  const wrong = objection();

  const add = () => {
    if (new SafeDecimal(amount).isZero()) {
      toastBottom($st('fsa_order_add_position_none_input'));
      return;
    }
    if (wrong) {
      toastBottom(wrong);
      return;
    }
    if (field.current && refusesLimit(field.current)) return;
    const percent =
      field.current?.textValue ?? suggested ?? SafeDecimal.mul(bot?.priceDiffLimit, 100);
    move({
      request: {
        type: TransferType.investment,
        direction: 'in',
        amount: tradableAmount(amount, props.spotSymbol, props.swapSymbol),
        coin: quote,
      },
      limit: { limit: SafeDecimal.div(percent, 100), priceType: 'open_price_diff_limit' },
      onClosed: onClose,
      onMoved: () => {
        toastBottom($st('fsa_order_add_position_success'));
        setAmount('');
        onClose();
      },
    });
  };

  return (
    <OperationSheet onCancel={onClose} onCommit={add} isReady={amount !== ''}>
      <LabelInput2
        label={wrong ?? need}
        tintColor={wrong ? coloursOf(theme).warning : undefined}
        value={amount}
        onTextChanged={setAmount}
        precision={MONEY_DECIMALS}
      />
      <FigureRow
        theme={theme}
        title={$st('trade_invest_range_available')}
        value={`${available} ${quote}`}
      />
      <FigureRow
        theme={theme}
        title={$st('future_funding_fee')}
        value={`${funding?.rate ?? UNKNOWN_FIGURE} / ${countDown}`}
      />
      <GapSection
        field={field}
        order={order}
        gap={gap}
        suggested={suggested}
        isAdding
        storageKey={LocalStorageKeys.FSA_ADVANCED_SETTING_ADD_POSITION}
        riskPlan={fsaRiskStatus}
        navigation={navigation}
      />
    </OperationSheet>
  );
};
