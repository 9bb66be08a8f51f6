import { useStr } from '@kestrelvane/ui_base';
import { useContext } from 'react';
import { CardVisibleContext } from '../../card/cardClock';
import { ProgressPanel } from '../../card/ProgressPanel';
import { isOpeningSide } from '../gapLimit';
import { useBotGap } from '../useBotGap';
import { arbitrageStep } from './arbitrageSteps';
import type { FSAOrderStatusViewProps } from './FSAOrderStatusView';

/**
 * Covers the card of a coin-margined arbitrage bot while the bot opens, closes or changes its
 * position. Shows only the progress, because the price gap limit of these bots can't be changed.
 */
export const CMFSAOrderStatusView = ({
  order,
  extraTipHeight,
  fetchOrderBooks,
}: FSAOrderStatusViewProps) => {
  const $st = useStr();
  const isVisible = useContext(CardVisibleContext);
  const { gap } = useBotGap(order, fetchOrderBooks, {
    isOpening: isOpeningSide(order),
    isEnabled: isVisible,
  });
  const { exchangeCMFSAOrder: bot } = order;
  const step = bot && arbitrageStep({ $st, order, bot, gap, hint: '' });
  if (!step) return null;
  const progress = { text: step.title, detail: step.content, value: step.value };
  return <ProgressPanel progress={progress} extraTipHeight={extraTipHeight} />;
};
