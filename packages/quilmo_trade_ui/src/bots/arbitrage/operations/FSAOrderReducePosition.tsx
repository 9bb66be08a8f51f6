/*
 * Takes a whole percentage of the bot's hedged coins and transfers that part of the investment
 * out, in the base coin. The permitted range runs from the smallest amount that the two markets
 * accept up to a fixed maximum, and the text field and the slider both write to the same
 * `percent`. A price gap limit goes along with the transfer; it comes from the advanced field, the
 * suggestion or the bot itself, in that order. The sheet closes after success, and also when the
 * transfer is blocked or a cross-margin position stands in its way.
 */
import {
  NumberCommonUtils,
  SafeDecimal,
  TransferType,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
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
import { closingSuggestion } from '../gapInput';
import { closingFraction } from '../gapLimit';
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
import { SheetNote } from './SheetNote';
import { toastLimitError } from './toastLimitError';
import { useArbitrageTransfer } from './useArbitrageTransfer';

export const FSAOrderReducePosition = (props: PositionSheetProps) => {
  const { navigation, onClose, order, fetchOrderBooks, fsaRiskStatus } = props;
  const { spotSymbol, swapSymbol, spotTicker, swapTicker } = props;
  const $st = useStr();
  const theme = useTheme();
  const { warning } = coloursOf(theme);
  // Null while the advanced section is closed, because the field is then not mounted.
  const field = useRef<FSAGapLimitInputHandle>(null);
  const [percent, setPercent] = useState('');
  const { gap, firstGap } = useBotGap(order, fetchOrderBooks, { isOpening: false });
  // Based on `firstGap` rather than on `gap`, which is only displayed. While it is undefined,
  // `GapSection` shows its loading view.
  const suggestion = firstGap === undefined ? undefined : closingSuggestion(firstGap);
  const transfer = useArbitrageTransfer(props);

  const hedged = hedgedPosition(order);
  // Without both tickers the minimum stays unknown, and `validate` falls back to its own lower
  // bound.
  const minAmount =
    spotTicker && swapTicker
      ? FSArbitragingProcessor.queryMinAmount(spotSymbol, swapSymbol, String(spotTicker.latest))
      : '';
  const exactMinPercent = minAmount ? minPercent(minAmount, hedged) : undefined;
  // The field takes whole percentages, so the minimum shown beforehand is rounded up: 0.0043 of
  // 0.02 coins is 21.5 %, shown as 22 %. Rounding down would suggest 21, which `validate` rejects.
  const wholeMinPercent = exactMinPercent?.toDecimalPlaces(0, SafeDecimal.ROUND_CEIL);
  // The smallest tradable part is larger than the largest permitted one, so no input can be valid
  // and a warning explains it.
  const isTooSmall = wholeMinPercent?.greaterThan(MAX_WITHDRAWAL_PERCENT) === true;

  const minPercentText = (min: SafeDecimal | undefined) =>
    `${$st('fsa_order_reduce_position_total_need')} ${$st('fsa_order_reduce_position_range_min', {
      min: min ? unsignedPercent(min) : UNKNOWN_FIGURE,
    })}`;
  // Returns the message to show, or undefined. Empty input gives no message, but `isValid` still
  // keeps the button disabled.
  const validate = (): string | undefined => {
    if (!percent) return undefined;
    const value = new SafeDecimal(percent);
    if (value.greaterThan(MAX_WITHDRAWAL_PERCENT)) return $st('fsa_order_reduce_position_max');
    // While the smallest possible reduction is unknown, accept 1 % of the position or more.
    return value.lessThan(exactMinPercent ?? 1) ? minPercentText(exactMinPercent) : undefined;
  };
  const validationError = validate();
  const isValid = percent !== '' && !validationError;

  const reduce = () => {
    if (field.current && toastLimitError(field.current)) return;
    const ownPercent = SafeDecimal.mul(order.exchangeFSAOrder?.closePriceDiffLimit, 100);
    // An open field wins, even if its text is empty, since `??` skips only null and undefined. If
    // no gap is known, the bot's own limit applies: 0.002 becomes 0.2 % here and is sent as 0.002
    // again.
    const limitPercent = field.current?.textValue ?? suggestion?.limitPercent ?? ownPercent;
    transfer({
      request: {
        type: TransferType.investment,
        direction: 'out',
        amount: tradableAmount(hedged.mul(percent).div(100), spotSymbol, swapSymbol),
        coin: order.base,
      },
      gapLimit: {
        fraction: closingFraction(limitPercent),
        priceType: 'close_price_diff_limit',
      },
      onTransferBlocked: onClose,
      // Emitting `false` tells the transfer not to go on, so the user gets a message instead of a
      // question.
      onCrossPosition: (message) => {
        toastBottom(message);
        onClose();
        return of(false);
      },
      onTransferred: () => {
        toastBottom($st('fsa_order_reduce_position_success'));
        setPercent('');
        onClose();
      },
    });
  };

  // Invalid or empty input puts the slider at the minimum. Moving it writes a whole percentage
  // back, so a fraction of 0.25 becomes "25".
  const sliderPercent = isValid ? percent : wholeMinPercent;
  return (
    <OperationSheet onCancel={onClose} onCommit={isValid ? reduce : undefined}>
      {isTooSmall && (
        <SheetNote isWarning text={$st('fsa_order_reduce_position_range_min_not_enough')} />
      )}
      {!isTooSmall && suggestion?.isWide && (
        <SheetNote
          text={$st('fsa_order_reduce_position_gap_tip_content', {
            current: unsignedPercent(suggestion.limitPercent),
            base: order.baseDisplay,
          })}
        />
      )}
      <LabelInput2
        label={validationError ?? minPercentText(wholeMinPercent)}
        tintColor={validationError ? warning : undefined}
        value={percent}
        onTextChanged={setPercent}
        precision={0}
      />
      {!Constants.isAndroid && (
        <FractionSlider
          title={$st('fsa_order_reduce_position_total_need')}
          fraction={SafeDecimal.div(sliderPercent, 100).toNumber()}
          isInvalid={validationError !== undefined}
          onMoved={(fraction) =>
            setPercent(NumberCommonUtils.formatterDecimalToStr(SafeDecimal.mul(fraction, 100), 0))
          }
        />
      )}
      <FigureRow
        title={$st('fsa_order_reduce_position_max_title')}
        value={`${MAX_WITHDRAWAL_PERCENT}%`}
      />
      <GapSection
        field={field}
        order={order}
        gap={gap}
        suggestedLimit={suggestion?.limitPercent}
        storageKey={LocalStorageKeys.FSA_ADVANCED_SETTING_REDUCE_POSITION}
        riskPlan={fsaRiskStatus}
        navigation={navigation}
      />
    </OperationSheet>
  );
};
