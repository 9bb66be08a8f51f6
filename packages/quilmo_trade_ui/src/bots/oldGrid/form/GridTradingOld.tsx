/*
 * Puts the creation form together from a header and two panels, one for the service's proposal and
 * one for the user's own parameters. It fetches the proposal and the maker fee once and passes
 * them down, so both panels calculate with the same fee. The panels are hidden rather than
 * swapped, which lets each keep its inputs while the other is shown. Copying a proposal goes from
 * the header through a ref into the manual panel.
 */
import { formatPercent, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { GridTradingUtils, GridUtils } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { LoadingView } from '../../../kit/feedback/LoadingView';
import { PText } from '../../../kit/text/PText';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FormPage } from '../../create/FormPage';
import { HideablePanel } from '../../gridKit/form/HideablePanel';
import { useGridPanel } from '../../gridKit/form/useGridPanel';
import { GridTradingHeaderView } from './GridTradingHeaderView';
import { GridTradingOldAI } from './GridTradingOldAI';
import { GridTradingOldManual, type GridTradingOldManualHandle } from './GridTradingOldManual';

const { formatterDecimalToStr } = NumberCommonUtils;

/** The creation form of the oldest kind of grid, in which each grid trades a fixed quantity. */
export const GridTradingOld = (props: BaseTradingProps) => {
  const { themeData, $st, symbol, ticker, market, tradeAPI, exchangeOrder } = props;
  const { base, quote, precision } = symbol;
  const colours = coloursOf(themeData);
  // The manual panel owns its inputs, so the copy is pushed in through this handle instead of
  // being passed as props.
  const manualPanel = useRef<GridTradingOldManualHandle>(null);
  const [panel, showPanel] = useGridPanel(exchangeOrder?.exchangeGridOrder);
  // The latest price is an input too: once it leaves the proposed range, another proposal is
  // fetched.
  const [strategy, isLoading, error] = GridUtils.useGridAIStrategy(
    tradeAPI,
    base,
    quote,
    market,
    ticker.latest,
  );
  const [fee, feeError] = GridTradingUtils.useFeeRate(symbol, tradeAPI, market, 'maker');

  // True only after loading has ended without a result, so the user is not told to set up a grid
  // while the answer is still on its way.
  const hasNoProposal = !strategy && !isLoading;
  const noReward = hasNoProposal ? $st('trade_symbol_ai_no_result') : '--%';
  const reward = strategy ? formatPercent(strategy.annualized) : noReward;
  // Fills the range and the number of lines, nothing else: the quantity depends on how much the
  // user wants to invest.
  const copyProposal = () => {
    if (!strategy) return;
    // The form's fields hold text, so the numbers are converted, the prices with the precision of
    // the pair. A proposal of 20000 to 30000 with 11 lines arrives as "20000", "30000" and "11".
    const { high, low, grid_count } = strategy;
    manualPanel.current?.setDefaultParams(
      formatterDecimalToStr(high, precision),
      formatterDecimalToStr(low, precision),
      String(grid_count),
    );
  };

  // Drawn in place of the proposal while it is loading. An error reported during that time takes
  // the place of the spinner.
  const progress = error ? (
    <PText style={[styles.failure, { color: colours.textSoft }]}>
      {`${$st('trade_get_ai_strategy_failed')}: ${$st(error)}`}
    </PText>
  ) : (
    <LoadingView />
  );

  return (
    <FormPage>
      <GridTradingHeaderView
        themeData={themeData}
        $st={$st}
        type={panel}
        onTypeChanged={showPanel}
        title={reward}
        rewardDesc={$st(hasNoProposal ? 'trade_please_set_myself' : 'trade_grid_ai_back_data_desc')}
        tintColor={strategy && strategy.annualized < 0 ? colours.fall : colours.rise}
        isSupportQuickInput={strategy !== undefined}
        onTitleClicked={copyProposal}
      />
      <HideablePanel isVisible={panel === 'ai'} symbol={symbol} tradeAPI={tradeAPI}>
        {isLoading && progress}
        <HideablePanel isVisible={!isLoading} symbol={symbol} tradeAPI={tradeAPI}>
          <GridTradingOldAI {...props} aiItem={strategy} fee={fee} feeError={feeError} />
        </HideablePanel>
      </HideablePanel>
      <HideablePanel isVisible={panel === 'manual'} symbol={symbol} tradeAPI={tradeAPI}>
        <GridTradingOldManual {...props} ref={manualPanel} fee={fee} feeError={feeError} />
      </HideablePanel>
    </FormPage>
  );
};

const styles = StyleSheet.create({
  failure: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
