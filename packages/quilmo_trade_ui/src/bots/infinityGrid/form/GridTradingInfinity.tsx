import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { InfinityGridParams } from '@kestrelvane/trade_processors';
import { useRef } from 'react';
import { tap } from 'rxjs';
import { SliderTopBar } from '../../../kit/selectors/SliderTopBar';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { FormPage } from '../../create/FormPage';
import { type HeldInputs, useFormInputs } from '../../create/useFormInputs';
import { useSingleRun } from '../../create/useSingleRun';
import { KeptPanel } from '../../gridKit/form/KeptPanel';
import { createInfinityGrid } from './createInfinityGrid';
import { IGAIItemView, type InfinityPanelHandle } from './IGAIItemView';
import { IGManualItemView, type ManualInfinityHandle } from './IGManualItemView';

interface Copy {
  exchangeOrder?: CopiedOrder;
}
interface Shown {
  side: 'left' | 'right';
}

/** A bot to copy shows where its parameters stand. */
const followCopy = ({ exchangeOrder }: Copy, last?: HeldInputs<Shown, Copy>): Shown =>
  exchangeOrder ? { side: 'right' } : (last?.inputs ?? { side: 'left' });

/** The creation form of the grid without a highest price. */
export const GridTradingInfinity = (props: BaseTradingProps) => {
  const { $st, symbol, tradeAPI, exchangeOrder } = props;
  const [{ side }, show] = useFormInputs<Shown, Copy>({ exchangeOrder }, followCopy);
  const aiPanel = useRef<InfinityPanelHandle>(null);
  const manualPanel = useRef<ManualInfinityHandle>(null);
  const run = useSingleRun(() => {});
  const reset = () => {
    aiPanel.current?.resetView();
    manualPanel.current?.resetView();
  };
  // The inputs are emptied whether or not there is a new bot.
  const create = (params: InfinityGridParams) =>
    run(() => createInfinityGrid(props, params).pipe(tap(reset)));

  return (
    <FormPage>
      <SliderTopBar
        side={side}
        onSelected={(chosen) => show({ side: chosen })}
        leftText={$st('home_tab_bar_title_ai')}
        rightText={$st('trade_manual_setting')}
      />
      <KeptPanel isShown={side === 'left'} symbol={symbol} tradeAPI={tradeAPI}>
        <IGAIItemView
          {...props}
          ref={aiPanel}
          copyToManual={(lowerPrice, rate) => {
            manualPanel.current?.setDefaultParams(
              NumberCommonUtils.formatterDecimalToStr(lowerPrice, symbol.precision),
              SafeDecimal.mul(rate, 100).toFixed(),
            );
            show({ side: 'right' });
          }}
          onCreateOrder={create}
        />
      </KeptPanel>
      <KeptPanel isShown={side === 'right'} symbol={symbol} tradeAPI={tradeAPI}>
        <IGManualItemView {...props} ref={manualPanel} onCreateOrder={create} />
      </KeptPanel>
    </FormPage>
  );
};
