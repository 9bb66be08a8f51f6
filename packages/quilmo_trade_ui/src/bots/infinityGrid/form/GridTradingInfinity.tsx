/*
 * Combines two panels into the creation form of infinity grid bots, one with the service's
 * proposal and one for manual input, and shows one at a time. Both hand their parameters to the
 * same `create`, which runs `createInfinityGrid`, empties the panels and has the minimum
 * investment fetched again. Commands go to the panels through refs, while the minimum is requested
 * through a counter in their props.
 */
import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { InfinityGridParams } from '@kestrelvane/trade_processors';
import { useReducer, useRef } from 'react';
import { finalize, tap } from 'rxjs';
import { SliderTopBar } from '../../../kit/selectors/SliderTopBar';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FormPage } from '../../create/FormPage';
import { useSingleRun } from '../../create/useSingleRun';
import { HideablePanel } from '../../gridKit/form/HideablePanel';
import { useGridPanel } from '../../gridKit/form/useGridPanel';
import { createInfinityGrid } from './createInfinityGrid';
import { IGAIItemView, type InfinityPanelHandle } from './IGAIItemView';
import { IGManualItemView, type ManualInfinityHandle } from './IGManualItemView';

/** The creation form of infinity grid bots, whose grid has no highest price. */
export const GridTradingInfinity = (props: BaseTradingProps) => {
  const { $st, symbol, tradeAPI, exchangeOrder } = props;
  const [panel, showPanel] = useGridPanel(exchangeOrder);
  const aiPanel = useRef<InfinityPanelHandle>(null);
  // `copyToManual` fills this panel before `showPanel` reveals it, so it must be mounted while
  // hidden. Otherwise `?.` would silently drop the values.
  const manualPanel = useRef<ManualInfinityHandle>(null);
  const run = useSingleRun();
  // A counter rather than a flag, so that each request gives the panels a new value: one attempt
  // that ends raises it from 0 to 2.
  const [minimumRequests, refreshMinimum] = useReducer((count: number) => count + 1, 0);
  const reset = () => {
    aiPanel.current?.resetView();
    manualPanel.current?.resetView();
  };
  // `tap` runs only when a result is emitted, so the inputs survive an error. `finalize` runs
  // after completion, error and unsubscription alike.
  const create = (params: InfinityGridParams) =>
    run(() => {
      refreshMinimum();
      return createInfinityGrid(props, params).pipe(
        // Empties the inputs also when no bot was created because the user didn't allow its first
        // order.
        tap(reset),
        // The service may have rejected the investment as too small: fetch the new minimum.
        finalize(refreshMinimum),
      );
    });

  return (
    <FormPage>
      <SliderTopBar
        side={panel === 'ai' ? 'left' : 'right'}
        onSelected={(side) => showPanel(side === 'left' ? 'ai' : 'manual')}
        leftText={$st('home_tab_bar_title_ai')}
        rightText={$st('trade_manual_setting')}
      />
      <HideablePanel isVisible={panel === 'ai'} symbol={symbol} tradeAPI={tradeAPI}>
        <IGAIItemView
          {...props}
          ref={aiPanel}
          minimumRequests={minimumRequests}
          copyToManual={(lowerPrice, rate) => {
            // The manual field takes a percentage, so a rate of 0.006 is passed as "0.6".
            manualPanel.current?.setDefaultParams(
              NumberCommonUtils.formatterDecimalToStr(lowerPrice, symbol.precision),
              SafeDecimal.mul(rate, 100).toFixed(),
            );
            showPanel('manual');
          }}
          onCreateOrder={create}
        />
      </HideablePanel>
      <HideablePanel isVisible={panel === 'manual'} symbol={symbol} tradeAPI={tradeAPI}>
        <IGManualItemView
          {...props}
          ref={manualPanel}
          minimumRequests={minimumRequests}
          onCreateOrder={create}
        />
      </HideablePanel>
    </FormPage>
  );
};
