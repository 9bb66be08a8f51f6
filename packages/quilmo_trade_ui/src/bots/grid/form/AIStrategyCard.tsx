/*
 * Shows the grid that the AI service proposes, or why there is none, with a button to continue by
 * hand. The presence of `strategy` switches the values and the button text together.
 */
import { type AIGridStrategy, formatPercent } from '@kestrelvane/trade_lib';
import { profitPerGridText, type UserParams } from '@kestrelvane/trade_processors';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StrategyCard } from '../../gridKit/form/StrategyCard';

interface AIStrategyCardProps {
  /**
   * Supplies the prices and the profit per grid; the yield and the number of grids come from
   * `strategy`.
   */
  params: UserParams;
  strategy?: AIGridStrategy;
  /** Why there is no proposed grid; "" while the service may still answer. */
  noStrategyReason: string;
  /**
   * Called with or without a strategy, so the caller must handle both.
   */
  onCopy: () => void;
}

/**
 * Only fills the title; it doesn't influence the yield.
 */
const BACK_TEST_DAYS = 7;

export const AIStrategyCard = ({
  params,
  strategy,
  noStrategyReason,
  onCopy,
}: AIStrategyCardProps) => {
  const $st = useStr();
  const { top, bottom, symbol, profitPerGrid } = params;
  // The no-break space keeps the number of grids and the word after it on the same line.
  const grids = strategy && `(${strategy.grid_count}\u{a0}${$st('trade_grid_count')})`;
  const profits = profitPerGridText(profitPerGrid, '~') || '--';
  const { rise, fall } = useColours();
  // `grids` is undefined without a strategy, so it may only appear in the branch that has one. A
  // yield of exactly 0 gets the `rise` colour.
  return (
    <StrategyCard
      rows={[
        {
          title: $st('ai_backtest', { days: BACK_TEST_DAYS }),
          value: strategy ? formatPercent(strategy.annualized) : noStrategyReason || '--',
          colour: strategy && strategy.annualized < 0 ? fall : rise,
        },
        {
          title: `${$st('trade_price_range')} (${symbol.quote})`,
          value: strategy ? `${bottom}-${top}` : $st('trade_please_set_myself'),
        },
        {
          title: `${$st('trade_profit_per_grid')}(${$st('grid_transaction_detail_fee_deduct')})`,
          value: strategy ? `${profits} ${grids}` : $st('trade_please_set_myself'),
        },
      ]}
      copyText={$st(strategy ? 'trade_copy_params_to_manual' : 'trade_selector_manual_type')}
      onCopy={onCopy}
    />
  );
};
