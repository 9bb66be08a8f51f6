import { NumberCommonUtils, SafeDecimal, TransferType } from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import { of } from 'rxjs';
import { toastBottom } from '../../../kit/feedback/toast';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { Constants } from '../../../kit/text/Constants';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { FigureRow } from '../../create/FigureRow';
import { closingSuggestion, gapText } from '../gapLimit';
import { useBotGap } from '../useBotGap';
import type { FSAGapLimitInputHandle } from './FSAGapLimitInput';
import { GapSection } from './GapSection';
import { OperationSheet } from './OperationSheet';
import type { PositionSheetProps } from './PositionSheetProps';
import {
  hedgedPosition,
  MAX_WITHDRAWAL_PERCENT,
  minPercent,
  tradableAmount,
} from './positionFigures';
import { refusesLimit } from './refusesLimit';
import { SheetNote } from './SheetNote';
import { useArbitrageTransfer } from './useArbitrageTransfer';

/** The sheet that takes a part of a running bot's position out of it. */
export const FSAOrderReducePosition = (props: PositionSheetProps) => {
  const { navigation, onClose, order, fetchOrderBooks, fsaRiskStatus } = props;
  const { spotSymbol, swapSymbol, spotTicker, swapTicker } = props;
  const $st = useStr();
  const theme = useTheme();
  const { warning } = coloursOf(theme);
  const field = useRef<FSAGapLimitInputHandle>(null);
  const [percent, setPercent] = useState('');
  const { gap, firstGap } = useBotGap(order, fetchOrderBooks, false);
  const suggestion = firstGap === undefined ? undefined : closingSuggestion(firstGap);
  const move = useArbitrageTransfer(props);

  const hedged = hedgedPosition(order);
  const minAmount =
    spotTicker && swapTicker
      ? FSArbitragingProcessor.queryMinAmount(spotSymbol, swapSymbol, String(spotTicker.latest))
      : '';
  const least = minAmount ? minPercent(minAmount, hedged) : undefined;
  const wholeLeast = least?.toDecimalPlaces(0, SafeDecimal.ROUND_CEIL);
  const isTooSmall = wholeLeast?.greaterThan(MAX_WITHDRAWAL_PERCENT) === true;

  const needOf = (min: SafeDecimal | undefined) =>
    `${$st('fsa_order_reduce_position_total_need')} ${$st('fsa_order_reduce_position_range_min', {
      min: min ? gapText(min) : UNKNOWN_FIGURE,
    })}`;
  const objection = (): string | undefined => {
    if (!percent) return undefined;
    const typed = new SafeDecimal(percent);
    if (typed.greaterThan(MAX_WITHDRAWAL_PERCENT)) return $st('fsa_order_reduce_position_max');
    // While the minimum is unknown, 0 is refused all the same.
    return typed.lessThan(least ?? 1) ? needOf(least) : undefined;
  };
  const wrong = objection();
  const isFit = percent !== '' && !wrong;

  const reduce = () => {
    if (!isFit) {
      toastBottom(wrong ?? $st('fsa_order_reduce_position_none_input'));
      return;
    }
    if (field.current && refusesLimit(field.current)) return;
    const ownLimit = SafeDecimal.mul(order.exchangeFSAOrder?.closePriceDiffLimit, 100);
    const limit = field.current?.textValue ?? suggestion?.limit ?? ownLimit;
    move({
      request: {
        type: TransferType.investment,
        direction: 'out',
        amount: tradableAmount(hedged.mul(percent).div(100), spotSymbol, swapSymbol),
        coin: order.base,
      },
      limit: { limit: SafeDecimal.div(limit, 100).neg(), priceType: 'close_price_diff_limit' },
      onClosed: onClose,
      onCrossed: (message) => {
        toastBottom(message);
        onClose();
        return of(false);
      },
      onMoved: () => {
        toastBottom($st('fsa_order_reduce_position_success'));
        setPercent('');
        onClose();
      },
    });
  };

  const sliderPercent = isFit ? percent : wholeLeast;
  return (
    <OperationSheet onCancel={onClose} onCommit={reduce} isBlocked={!isFit} isReady={isFit}>
      {isTooSmall && (
        <SheetNote isWarning text={$st('fsa_order_reduce_position_range_min_not_enough')} />
      )}
      {!isTooSmall && suggestion?.isWide && (
        <SheetNote
          text={$st('fsa_order_reduce_position_gap_tip_content', {
            current: gapText(suggestion.limit),
            base: order.baseDisplay,
          })}
        />
      )}
      <LabelInput2
        label={wrong ?? needOf(wholeLeast)}
        tintColor={wrong ? warning : undefined}
        value={percent}
        onTextChanged={setPercent}
        precision={0}
      />
      {!Constants.isAndroid && (
        <FractionSlider
          title={$st('fsa_order_reduce_position_total_need')}
          fraction={SafeDecimal.div(sliderPercent, 100).toNumber()}
          isInvalid={wrong !== undefined}
          onMoved={(share) =>
            setPercent(NumberCommonUtils.formatterDecimalToStr(SafeDecimal.mul(share, 100), 0))
          }
        />
      )}
      <FigureRow
        theme={theme}
        title={$st('fsa_order_reduce_position_max_title')}
        value={`${MAX_WITHDRAWAL_PERCENT}%`}
      />
      <GapSection
        field={field}
        order={order}
        gap={gap}
        suggested={suggestion?.limit}
        storageKey={LocalStorageKeys.FSA_ADVANCED_SETTING_REDUCE_POSITION}
        riskPlan={fsaRiskStatus}
        navigation={navigation}
      />
    </OperationSheet>
  );
};
