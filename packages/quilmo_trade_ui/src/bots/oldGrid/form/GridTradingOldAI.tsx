/*
 * Shows the proposed grid and creates it with the share of the balance that the user picks on the
 * slider. A hook derives the figures, the minimum and the current share from the proposal. On
 * creation the proposal is checked first, then the service is asked for the quantity per grid that
 * matches the share, and only then is the grid created. The same minimum check drives the warning,
 * the slider's mark and the refusal.
 */
import { formatPercent } from '@kestrelvane/trade_lib';
import { GridOldProcessor, profitPerGridText } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { concatMap, EMPTY } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { PText } from '../../../kit/text/PText';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { FigureRow } from '../../create/FigureRow';
import { useSingleRun } from '../../create/useSingleRun';
import { createOldGrid } from './createOldGrid';
import { type ProposedGridProps, useProposedGrid } from './useProposedGrid';
import { volumeForFraction } from './volumeForFraction';

/** The form of the grid that the service proposes: the user chooses only the investment. */
export const GridTradingOldAI = (props: ProposedGridProps) => {
  const { themeData, $st, symbol, aiItem, feeError } = props;
  const {
    high,
    low,
    number,
    profits,
    balanceText,
    fraction,
    invest,
    missedMinimum,
    setFraction,
    clear,
  } = useProposedGrid(props);
  const colours = coloursOf(themeData);
  // Guards against a second tap creating another bot. It is also given the function that clears
  // the chosen investment.
  const run = useSingleRun(clear);
  // Falsy while the investment reaches the minimum; otherwise the warning, which also stops the
  // creation.
  const tip = missedMinimum && $st('trade_grid_min_balance_tip', { min: missedMinimum });

  // Throws the text to show, and the caller turns it into a message. The minimum comes first, then
  // the missing proposal, and last the profit, which must exceed the fee.
  const checkProposal = () => {
    if (tip) throw tip;
    if (!aiItem) throw $st('trade_symbol_ai_no_result');
    GridOldProcessor.checkProfit({ feeError, profitPerGrid: profits }, $st);
    return aiItem;
  };
  const create = () => {
    // There are no empty fields to report, as the user types nothing here. After a failed check no
    // proposal comes back, and nothing is requested.
    const proposal = buildRequestOrToast([], checkProposal, $st);
    if (!proposal) return;
    const { base, quote } = proposal;
    // The quantity is calculated with the proposal's own numbers, while the order below takes the
    // prices and the count from the hook.
    const range = { high: proposal.high, low: proposal.low, count: proposal.grid_count };
    // The quantity must be known before the order can be built, so the second request is chained
    // to the first. A quantity of 0 ends the run without an order.
    run(() =>
      volumeForFraction(props, range, fraction).pipe(
        concatMap((amount) =>
          amount === '0'
            ? EMPTY
            : createOldGrid(props, {
                type: 'grid',
                base,
                quote,
                high,
                low,
                number,
                amount,
                stop: '',
              }),
        ),
      ),
    );
  };

  const row = (title: string, value: string) => <FigureRow title={title} value={value} />;
  // Without a proposal the figures would mean nothing, so each row asks the user to set the
  // parameters themselves.
  const proposed = (value: string) => (aiItem ? value : $st('trade_please_set_myself'));
  const profitText = profitPerGridText(profits, '~') || '--';
  return (
    <View style={styles.panel}>
      {row(`${$st('trade_price_range')} (${symbol.quote}):`, proposed(`${low}-${high}`))}
      {row(
        `${$st('trade_profit_per_grid')}(${$st('grid_transaction_detail_fee_deduct')}) :`,
        proposed(`${profitText} (${number} ${$st('trade_grid_count')})`),
      )}
      {row(
        `${$st('trade_investment')} :`,
        proposed(`${invest} ${symbol.quote}(${formatPercent(fraction)})`),
      )}
      {tip ? (
        <PText style={[styles.tip, { color: colours.warning }]}>{tip}</PText>
      ) : (
        row(`${$st('trade_available_balance')} :`, balanceText)
      )}
      <FractionSlider
        title={$st('trade_investment')}
        fraction={fraction}
        isInvalid={Boolean(tip)}
        onMoved={setFraction}
      />
      <TradeButton text={$st('trade_create')} isError={!aiItem || Boolean(tip)} onPress={create} />
    </View>
  );
};

const styles = StyleSheet.create({
  panel: { gap: 14 },
  tip: { fontSize: 12, lineHeight: 18 },
});
