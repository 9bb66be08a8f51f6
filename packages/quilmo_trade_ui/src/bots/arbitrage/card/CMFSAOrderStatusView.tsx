import { useStr } from '@kestrelvane/ui_base';
import { useContext } from 'react';
import { CardVisibleContext } from '../../card/cardClock';
import { ProgressPanel } from '../../card/ProgressPanel';
import { isOpeningSide } from '../priceGap';
import { useBotGap } from '../useBotGap';
import { arbitrageStep } from './arbitrageSteps';
import type { FSAOrderStatusViewProps } from './FSAOrderStatusView';

/** The same for a coin-margined bot, which can't be hurried. */
export const CMFSAOrderStatusView = ({
  order,
  extraTipHeight,
  fetchOrderBooks,
}: FSAOrderStatusViewProps) => {
  const $st = useStr();
  const visible = useContext(CardVisibleContext);
  const { gap } = useBotGap(order, fetchOrderBooks, isOpeningSide(order), visible);
  const { exchangeCMFSAOrder: bot } = order;
  const step = bot && arbitrageStep({ $st, order, bot, gap, hint: '' });
  if (!step) return null;
  const progress = { text: step.title, detail: step.content, value: step.value };
  return <ProgressPanel progress={progress} extraTipHeight={extraTipHeight} />;
};
