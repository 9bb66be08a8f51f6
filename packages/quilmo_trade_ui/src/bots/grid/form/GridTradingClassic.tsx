import { GRID_TREND } from '@kestrelvane/trade_lib';
import { useRef } from 'react';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import { FormPage } from '../../create/FormPage';
import { HideablePanel } from '../../gridKit/form/HideablePanel';
import { useGridPanel } from '../../gridKit/form/useGridPanel';
import type { ClassicGridProps } from './classicGridTypes';
import { GridTradingClassicAI } from './GridTradingClassicAI';
import {
  GridTradingClassicManual,
  type GridTradingClassicManualHandle,
} from './GridTradingClassicManual';

export interface GridTradingClassicProps extends ClassicGridProps {
  /**
   * For a grid that the service proposes: how far the price may move before the bot opens, as a
   * fraction. "" means no limit.
   */
  limitPricePercent?: string;
}

/**
 * The creation form of the long spot grid. Users accept the parameters that the bot service
 * proposes, or set their own.
 */
export const GridTradingClassic = ({ limitPricePercent, ...props }: GridTradingClassicProps) => {
  const { exchangeOrder, symbol, tradeAPI, $st } = props;
  const [panel, showPanel] = useGridPanel(exchangeOrder);
  const manualPanel = useRef<GridTradingClassicManualHandle>(null);

  // When the user copies a bot, its parameters fill only the panel where the user sets them.
  const { exchangeOrder: _copy, ...aiProps } = props;
  const isManual = panel === 'manual';
  return (
    <FormPage>
      <SwitchTabBar
        value={isManual ? SwitchTabItem.right : SwitchTabItem.left}
        onSelected={(side) => showPanel(side === SwitchTabItem.right ? 'manual' : 'ai')}
        leftTitle={$st('home_tab_bar_title_ai')}
        rightTitle={$st('trade_manual_setting')}
      />
      <HideablePanel isVisible={!isManual} symbol={symbol} tradeAPI={tradeAPI}>
        <GridTradingClassicAI
          {...aiProps}
          limitPricePercent={limitPricePercent}
          copyToManual={(top, bottom, count) => {
            manualPanel.current?.setDefaultParams(top, bottom, count);
            showPanel('manual');
          }}
        />
      </HideablePanel>
      <HideablePanel isVisible={isManual} symbol={symbol} tradeAPI={tradeAPI}>
        <GridTradingClassicManual
          {...props}
          ref={manualPanel}
          trend={GRID_TREND.long}
          earnCoin={symbol.quote}
          earnCoinDisplay={symbol.quote}
        />
      </HideablePanel>
    </FormPage>
  );
};
